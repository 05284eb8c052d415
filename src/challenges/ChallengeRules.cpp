#include "challenges/ChallengeRules.h"

#include <bit>

#include "heroine/HeroineTypes.h"
#include "hub/StageInfos.h"
#include "kit/ExtensionMethods.h"
#include "kit/Logging.h"
#include "kit/Platform.h"
#include "services/SaveGame.h"

namespace ChallengeFloorChallenges {

namespace {

using LevelGeneration::RankFactor;
using StageNames::S1_2, StageNames::S1_3, StageNames::S1_4, StageNames::S1_5, StageNames::S1_6;
using enum Modifiers;
using enum PlayerPearlBehaviours;

constexpr int tierCount = 5;
using PerTier = std::array<float, tierCount>;

template <class E>
E Unexpected(std::string_view what, E value, E answer) {
  Logging::LogError("unexpected " + std::string(what) + ": " + engine::NameOf(value));
  return answer;
}

bool IsKnown(Modifiers modifier) {
  return modifier == Modifiers::None ||
         (std::has_single_bit(static_cast<unsigned>(modifier)) && modifier <= FloatyBoots);
}

int Floor(float value) { return static_cast<int>(std::floor(value)); }
int Ceil(float value) { return static_cast<int>(std::ceil(value)); }

// Of a tier: at first, and after two challenges won.
struct UnlockedModifiers {
  Modifiers first, later;
};
constexpr Modifiers none = Modifiers::None, magnetAndSpikes = PearlMagnet | SpikeBlocks,
                    allHazards = SpikeBlocks | BouncyBubbles;
const std::map<StageNames, std::array<UnlockedModifiers, tierCount>> unlockedModifiers{
    {S1_2,
     {{{none, none},
       {none, PearlMagnet},
       {none, SpikeBlocks},
       {none, magnetAndSpikes},
       {magnetAndSpikes, magnetAndSpikes}}}},
    {S1_3,
     {{{none, none},
       {magnetAndSpikes, PearlMagnet | BouncyBubbles},
       {none, PearlMagnet | allHazards},
       {none, PearlMagnet | allHazards},
       {PearlMagnet | allHazards, PearlMagnet | allHazards}}}},
    {S1_4,
     {{{none, none},
       {magnetAndSpikes, PearlMagnet | BouncyBoots},
       {allHazards | BouncyBoots, allHazards | BouncyBoots},
       {none, magnetAndSpikes | BouncyBoots},
       {PearlMagnet | allHazards | BouncyBoots, PearlMagnet | allHazards | BouncyBoots}}}},
    {S1_6,
     {{{none, none},
       {magnetAndSpikes, PearlMagnet | FloatyBoots},
       {allHazards | FloatyBoots, allHazards | FloatyBoots},
       {none, magnetAndSpikes | FloatyBoots},
       {PearlMagnet | allHazards | FloatyBoots, PearlMagnet | allHazards | FloatyBoots}}}}};

constexpr PlayerPearlBehaviours anyPearls = Ignore | PickupPearls | AvoidPearls,
                                allButAvoidSkulls = anyPearls | PickupSkulls, all = allButAvoidSkulls | AvoidSkulls;
using UnlockedBehaviours = std::array<PlayerPearlBehaviours, tierCount>;
constexpr UnlockedBehaviours laterBiomes{Ignore | PickupPearls, anyPearls, allButAvoidSkulls, all, all};
const std::map<StageNames, UnlockedBehaviours> unlockedBehaviours{
    {S1_2, {Ignore, Ignore | PickupPearls, anyPearls, allButAvoidSkulls, all}},
    {S1_3, {PickupPearls, Ignore | PickupPearls, Ignore | PickupPearls | AvoidSkulls, allButAvoidSkulls, all}},
    {S1_4, laterBiomes},
    {S1_5, laterBiomes},
    {S1_6, laterBiomes}};

/// A rule that shows one new thing by itself when it first comes up.
struct Lesson {
  StageNames biome;
  Tiers tier;
  int completedCount;
  ChallengeCombo combo;
};
constexpr Lesson lessons[] = {{S1_2, Tiers::Tier0, 0, {true, Ignore, none}},
                              {S1_2, Tiers::Tier1, 0, {false, PickupPearls, none}},
                              {S1_2, Tiers::Tier1, 2, {false, PickupPearls, PearlMagnet}},
                              {S1_2, Tiers::Tier2, 0, {false, AvoidPearls, none}},
                              {S1_2, Tiers::Tier2, 2, {false, PickupPearls, SpikeBlocks}},
                              {S1_2, Tiers::Tier3, 0, {false, PickupSkulls, none}},
                              {S1_3, Tiers::Tier0, 0, {false, PickupPearls, BouncyBubbles}},
                              {S1_3, Tiers::Tier1, 2, {false, PickupPearls, BouncyBubbles}},
                              {S1_3, Tiers::Tier2, 0, {false, AvoidSkulls, none}},
                              {S1_4, Tiers::Tier0, 0, {false, PickupPearls, BouncyBoots}},
                              {S1_4, Tiers::Tier1, 2, {false, PickupPearls, BouncyBoots}},
                              {S1_6, Tiers::Tier0, 0, {false, PickupPearls, FloatyBoots}},
                              {S1_6, Tiers::Tier1, 2, {false, PickupPearls, FloatyBoots}}};

bool IsBiome(StageNames stage) {
  if (unlockedBehaviours.contains(stage)) return true;
  Logging::LogError("unexpected active biome");
  return false;
}

SaveGame::ChallengeFloorData Progress() {
  return SaveGame::GetChallengeFloorData(SaveGame::GetLevelGenerationData().activeBiomeStageName);
}

// In some biomes, and with some boots, she meets enough enemies for their pearls to count.
bool ConsiderEnemyPearlTotalValue(StageNames biome, Modifiers modifier) {
  return biome == S1_3 || modifier == BouncyBoots;
}

int CalculateTotalCollectablePickupChallengePearlValue(const SectionStats& stats, StageNames biome,
                                                       Modifiers modifier) {
  constexpr int collectPearlsFromEnemiesDivisor = 3;
  int ofEnemies = ConsiderEnemyPearlTotalValue(biome, modifier) ? stats.enemyPickupPearlTotalValue : 0;
  return stats.spawnerPickupPearlTotalValue + stats.pickupPearlTotalValue + ofEnemies / collectPearlsFromEnemiesDivisor;
}

int CalculateTotalAvoidablePickupChallengePearlValue(const SectionStats& stats, StageNames biome, Modifiers modifier) {
  constexpr int avoidPearlsFromEnemiesDivisor = 9999999;  // so large that they never count
  int ofEnemies = ConsiderEnemyPearlTotalValue(biome, modifier) ? stats.enemyAvoidPearlTotalValue : 0;
  return stats.spawnerAvoidPearlTotalValue + stats.avoidPearlTotalValue + ofEnemies / avoidPearlsFromEnemiesDivisor;
}

/// The share of all pickups that she must collect.
float ShareToCollect(size_t tier, DifficultyRanks rank) {
  constexpr PerTier shares{0.55f, 0.65f, 0.75f, 0.85f, 0.95f};
  return shares[tier] * RankFactor(rank, 0.6f, 0.8f);
}

/// Pearls fly to a magnet, so more of them are forgiven.
float Indulgence(Modifiers modifier, DifficultyRanks rank) {
  if (!IsKnown(modifier)) Unexpected("modifier", modifier, modifier);
  return (modifier == PearlMagnet ? 4.0f : 1.0f) * RankFactor(rank, 1.4f, 1.2f);
}

}  // namespace

Modifiers FindUnlockedModifiersForTier(Tiers tier, int completedCount, StageNames biome) {
  if (!IsBiome(biome)) return none;
  if (biome == S1_5) return PearlMagnet | allHazards | BouncyBoots;
  auto index = IndexOf(tier);
  if (!index) return none;
  const UnlockedModifiers& unlocked = unlockedModifiers.at(biome)[*index];
  return completedCount < 2 ? unlocked.first : unlocked.later;
}

PlayerPearlBehaviours FindUnlockedPlayerPearlBehavioursForTier(Tiers tier, int, StageNames biome) {
  auto index = IsBiome(biome) ? IndexOf(tier) : std::nullopt;
  return index ? unlockedBehaviours.at(biome)[*index] : Ignore;
}

std::optional<ChallengeCombo> NeedFixedChallengeCombo() {
  SaveGame::ChallengeFloorData progress = Progress();
  if (!IsBiome(progress.stageName)) return {};
  for (const Lesson& lesson : lessons)
    if (lesson.biome == progress.stageName && lesson.tier == progress.unlockedChallengeTier &&
        lesson.completedCount == progress.completedChallengeInChallengeTierCount)
      return lesson.combo;
  return {};
}

bool DisableLockedModifiersForActiveBiomeAndCompletedChallengeCountInUnlockedChallengeTier(Modifiers& modifiers,
                                                                                           bool noneModifierAllowed) {
  auto [biome, tier, completedCount] = Progress();
  modifiers = modifiers & FindUnlockedModifiersForTier(tier, completedCount, biome);
  return modifiers != none || noneModifierAllowed;
}

bool IsPlayerPearlBehaviourUnlocked(const ChallengeCombo& combo) {
  auto [biome, tier, completedCount] = Progress();
  return Has(FindUnlockedPlayerPearlBehavioursForTier(tier, completedCount, biome), combo.playerPearlBehaviour);
}

bool CanUseChallengeComboForSectionStats(const SectionStats& stats, StageNames biome, const ChallengeCombo& combo,
                                         bool debugLog) {
  constexpr int leastPearls = 300, leastPrizes = 5;
  auto isEnough = [&](int there, int needed, std::string_view what) {
    if (there < needed && debugLog)
      Logging::Log("couldn't use section for " + engine::NameOf(combo.playerPearlBehaviour) +
                   " challenge because there's not enough " + std::string(what) + ": " + std::to_string(there) +
                   " vs " + std::to_string(needed));
    return there >= needed;
  };
  switch (combo.playerPearlBehaviour) {
    case Ignore:
      if (!combo.timeChallenge && debugLog)
        Logging::Log("couldn't use section because ignoring pearls and not having time challenge doesn't make sense: " +
                     combo.ToString());
      return combo.timeChallenge;
    case PickupPearls:
      return isEnough(CalculateTotalCollectablePickupChallengePearlValue(stats, biome, combo.modifiers), leastPearls,
                      "pearls");
    case AvoidPearls:
      return isEnough(CalculateTotalAvoidablePickupChallengePearlValue(stats, biome, combo.modifiers), leastPearls,
                      "pearls");
    case PickupSkulls:
      return isEnough(stats.spawnerPickupPearlWillPrizeSpawnCount, leastPrizes, "prizes from spawners");
    case AvoidSkulls: return isEnough(stats.spawnerAvoidPearlWillPrizeSpawnCount, leastPrizes, "prizes from spawners");
  }
  return false;
}

int CalculateChallengeTime(float timeScale, const SectionStats& stats, Tiers tier, PlayerPearlBehaviours behaviour,
                           Modifiers modifier, DifficultyRanks rank, bool applyRounding) {
  constexpr int longest = 300;
  constexpr PerTier lengthFactors{1.875f, 1.59375f, 1.3125f, 1.125f, 1.03125f};
  auto index = IndexOf(tier);
  if (!index) return -1;

  float factor = lengthFactors[*index];
  switch (modifier) {
    case Modifiers::None:
    case PearlMagnet: break;
    case SpikeBlocks: factor *= 2.6f; break;
    case BouncyBubbles: factor *= 1.3f; break;
    case BouncyBoots:
    case FloatyBoots: factor *= 1.15f; break;
    default: Unexpected("modifier", modifier, modifier);
  }
  float length = 0.8f * static_cast<float>(stats.tileLength.y) + static_cast<float>(stats.tileLength.x);
  int time = Floor(factor * (std::max(1.0f, length) * 0.1f));

  auto forEach = [&](const PerTier& seconds, int count) { return Ceil(seconds[*index] * static_cast<float>(count)); };
  auto forEachAvoided = [&](const PerTier& seconds, int count) {
    return Ceil(seconds[*index] * (modifier == PearlMagnet ? 1.2f : 1.0f) * static_cast<float>(count));
  };
  switch (behaviour) {
    case Ignore: break;
    case PickupPearls: {
      constexpr PerTier seconds{0.16f, 0.14f, 0.12f, 0.10f, 0.08f};
      time += forEach(seconds, stats.spawnerPickupPearlSpawnCount + stats.pickupPearlCount);
      if (modifier == BouncyBoots)
        time += Ceil(seconds[*index] * static_cast<float>(stats.enemyPickupPearlCount) * 2.75f);
      time += 10 * stats.manekinekoCount;
      break;
    }
    case AvoidPearls:
      time += forEachAvoided({0.14f, 0.13f, 0.12f, 0.11f, 0.10f},
                             stats.spawnerAvoidPearlSpawnCount + stats.avoidPearlCount);
      break;
    case PickupSkulls:
      time += forEach({1.8f, 1.7f, 1.6f, 1.5f, 1.4f}, stats.spawnerPickupPearlWillPrizeSpawnCount);
      break;
    case AvoidSkulls:
      time += forEachAvoided({0.6f, 0.55f, 0.5f, 0.45f, 0.4f}, stats.spawnerAvoidPearlWillPrizeSpawnCount);
      break;
    default: Unexpected("player pearl behaviour", behaviour, behaviour);
  }

  time = Floor(static_cast<float>(time) * RankFactor(rank, 1.25f, 1.15f));
  if (timeScale > 0) time = Floor(static_cast<float>(time) * timeScale);
  time = std::min(time, longest);
  return applyRounding ? ExtraMaths::RoundTo(5, true, time) : time;
}

int CalculatePickupChallengePearls(const SectionStats& stats, Tiers tier, StageNames biome, Modifiers modifier,
                                   DifficultyRanks rank) {
  auto index = IndexOf(tier);
  if (!index) return -1;
  auto there = static_cast<float>(CalculateTotalCollectablePickupChallengePearlValue(stats, biome, modifier));
  return ExtraMaths::RoundTo(5, false, Floor(ShareToCollect(*index, rank) * there));
}

int CalculateAvoidPickupChallengeCount(const SectionStats& stats, Tiers tier, StageNames biome, Modifiers modifier,
                                       DifficultyRanks rank) {
  constexpr PerTier shares{0.22f, 0.19f, 0.16f, 0.13f, 0.10f};
  auto index = IndexOf(tier);
  if (!index) return -1;
  auto there = static_cast<float>(CalculateTotalAvoidablePickupChallengePearlValue(stats, biome, modifier));
  float allowed = Indulgence(modifier, rank) * (shares[*index] * there);
  return ExtraMaths::RoundTo(5, true, Floor(std::min(allowed, there - 5)));
}

int CalculatePickupSkullsChallengeCount(const SectionStats& stats, Tiers tier, DifficultyRanks rank) {
  auto index = IndexOf(tier);
  if (!index) return -1;
  int there = stats.spawnerPickupPearlWillPrizeSpawnCount;
  return std::min(Floor(ShareToCollect(*index, rank) * static_cast<float>(there)), std::max(1, there - 3));
}

int CalculateAvoidSkullsChallengeCount(const SectionStats& stats, Tiers tier, Modifiers modifier,
                                       DifficultyRanks rank) {
  constexpr PerTier shares{0.22f, 0.21f, 0.19f, 0.16f, 0.12f};
  auto index = IndexOf(tier);
  if (!index) return -1;
  auto there = static_cast<float>(stats.spawnerPickupPearlWillPrizeSpawnCount);
  return Floor(std::max(Indulgence(modifier, rank) * (shares[*index] * there), 3.0f));
}

int GetChallengeCountForTier(Tiers tier) {
  using enum Tiers;
  if (tier == Tier0) return 1;
  if (tier == Tier1 || tier == Tier2 || tier == Tier3) return 4;
  Logging::LogError("unexpected tier");
  return -1;
}

Tiers NextTier(Tiers tier) {
  if (tier != Tiers::Tier4 && IndexOf(tier)) return static_cast<Tiers>(static_cast<int>(tier) * 2);
  Logging::LogError("unexpected tier");
  return Tiers::None;
}

RedcoinCollectedSlateIds UnlockedTierToRedcoinCollectedSlateId(Tiers tier, StageNames biome) {
  auto index = IndexOf(tier);
  if (index && *index > 0) return GeneratedStageInfos::GetGeneratedStageInfo(biome).SlateIds[*index - 1];
  if (index) Unexpected("tier", tier, tier);
  return RedcoinCollectedSlateIds::None;
}

Powerups PowerupModifierToMainCharacterMovePowerup(Modifiers modifier) {
  if (modifier == PearlMagnet) return Powerups::PearlMagnet;
  if (modifier == BouncyBoots) return Powerups::BouncyBoots;
  if (modifier == FloatyBoots) return Powerups::FloatyBoots;
  Logging::LogError("not a powerup modifier");
  return Powerups::Nothing;
}

ChallengeFloorSlotsIcons ModifiersToChallengeFloorSlotsIcons(Modifiers modifier) {
  using Icons = ChallengeFloorSlotsIcons;
  switch (modifier) {
    case Modifiers::None: return Icons::None;
    case PearlMagnet: return Icons::Magnet;
    case SpikeBlocks: return Icons::SpikeBlock;
    case BouncyBubbles: return Icons::BouncyBubble;
    case BouncyBoots: return Icons::BouncyBoots;
    case FloatyBoots: return Icons::FloatyBoots;
  }
  Logging::LogError("unexpected value");
  return Icons::None;
}

}  // namespace ChallengeFloorChallenges
