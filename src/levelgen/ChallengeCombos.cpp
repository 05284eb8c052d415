#include "levelgen/ChallengeCombos.h"

#include "challenges/ChallengeRules.h"
#include "kit/WeightedChoice.h"
#include "services/SaveGame.h"

namespace LevelGeneration {

using ChallengeFloorChallenges::ChallengeCombo;

// What the player may meet

static std::vector<ChallengeCombo> FindUsable(const std::vector<ChallengeCombo>& authored,
                                              const std::optional<ChallengeCombo>& fixed) {
  using namespace ChallengeFloorChallenges;
  if (fixed) {
    bool isPossible =
        std::any_of(authored.begin(), authored.end(), [&](const ChallengeCombo& combo) { return combo.Spans(*fixed); });
    return isPossible ? std::vector{*fixed} : std::vector<ChallengeCombo>();
  }
  std::vector<ChallengeCombo> usable;
  for (ChallengeCombo combo : authored)
    if (DisableLockedModifiersForActiveBiomeAndCompletedChallengeCountInUnlockedChallengeTier(
            combo.modifiers, combo.noneModifierAllowed) &&
        IsPlayerPearlBehaviourUnlocked(combo))
      usable.push_back(combo);
  return usable;
}

LevelLayout ExcludeInvalidChallengeCombos(const LevelLayout& layout) {
  LevelLayout usable = layout;
  auto fixed = ChallengeFloorChallenges::NeedFixedChallengeCombo();
  for (LevelLayoutSlot& slot : usable.levelLayoutSlots) {
    if (!slot.isChallenge) continue;
    for (LevelLayoutSlotSection& section : slot.levelLayoutSlotSections)
      section.challengeCombos = FindUsable(section.challengeCombos, fixed);
    std::erase_if(slot.levelLayoutSlotSections, [](auto& section) { return section.challengeCombos.empty(); });
  }
  return usable;
}

// Which of them it becomes

std::optional<ChallengeCombo> ChallengeComboSelector::Draw(const std::vector<ChallengeCombo>& authored,
                                                           const SectionStats& stats, SeededRandom& random) const {
  std::vector<ChallengeCombo> candidates;
  std::vector<float> priorities;
  for (ChallengeCombo combo : authored) {
    combo.modifiers = MiscMethods::SelectRandomFromFlagsField(combo.modifiers, combo.noneModifierAllowed, random);
    if (!ChallengeFloorChallenges::CanUseChallengeComboForSectionStats(
            stats, SaveGame::GetLevelGenerationData().activeBiomeStageName, combo))
      continue;
    candidates.push_back(combo);
    priorities.push_back(CalculatePriority(combo));
  }
  int index = candidates.empty() ? -1 : MiscMethods::SelectRandomizedIndex(priorities, random, true);
  if (index < 0) return {};
  ChallengeCombo drawn = candidates[static_cast<size_t>(index)];
  drawn.timeChallenge = drawn.playerPearlBehaviour == PlayerPearlBehaviours::Ignore ||
                        (drawn.timeChallenge && ExtensionMethods::value(random) > 0.5f);
  return drawn;
}

template <class E>
static int CountOf(const std::map<E, int>& counts, E value) {
  auto found = counts.find(value);
  return found == counts.end() ? 0 : found->second;
}

float ChallengeComboSelector::CalculatePriority(const ChallengeCombo& combo) const {
  int behaviour = CountOf(playerPearlBehavioursStepSinceLastSelectCount, combo.playerPearlBehaviour);
  int modifier = CountOf(modifiersStepSinceLastSelectCount, combo.modifiers);
  return std::max(0.0f, static_cast<float>(behaviour) + 0.5f * static_cast<float>(modifier));
}

template <class E>
static void Rest(std::map<E, int>& counts, E selected) {
  constexpr int rest = -3;
  for (const engine::Enumerator& known : engine::EnumeratorsOf<E>()) {
    auto value = static_cast<E>(known.value);
    int& count = counts[value];
    count = value == selected ? rest : count + 1;
  }
}

void ChallengeComboSelector::OnSelect(PlayerPearlBehaviours behaviour, Modifiers modifier) {
  Rest(playerPearlBehavioursStepSinceLastSelectCount, behaviour);
  Rest(modifiersStepSinceLastSelectCount, modifier);
}

}  // namespace LevelGeneration
