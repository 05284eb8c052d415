#include "enemies/BaseEnemy.h"

#include "audio/AudioManager.h"
#include "engine/sprites/SpriteAnimator.h"
#include "heroine/Heroine.h"
#include "kit/ExtensionMethods.h"
#include "kit/GlobalRandom.h"
#include "kit/Instances.h"
#include "kit/SeededRandom.h"
#include "pickups/BasePickup.h"
#include "stage/MainLoop.h"

namespace {

using enum Pooling::Prefab;

constexpr int rewardCount = 20;
constexpr Pooling::Prefab rewards[][rewardCount] = {
    {PearlPhysics,     PearlPhysics,     PearlPhysics,     PearlPhysics,     PearlPhysics,
     PearlPhysics,     PearlPhysics,     PearlPhysics,     PearlPhysics,     PearlPhysics,
     PearlPhysics,     PearlPhysics,     PearlPhysics,     PearlPhysics,     PearlBluePhysics,
     PearlBluePhysics, PearlBluePhysics, PearlBluePhysics, PearlBluePhysics, PearlBluePhysics},
    {PearlBluePhysics, PearlBluePhysics, PearlBluePhysics, PearlBluePhysics, PearlBluePhysics,
     PearlBluePhysics, PearlBluePhysics, PearlRedPhysics,  PearlRedPhysics,  PearlRedPhysics,
     PearlRedPhysics,  PearlRedPhysics,  PearlRedPhysics,  PearlRedPhysics,  PearlRedPhysics,
     DiamondPhysics,   DiamondPhysics,   DiamondPhysics,   DiamondPhysics,   DiamondPhysics}};

const Tag enemyTag = "enemy";

}  // namespace

void BaseEnemy::Describe(Fields& fields) {
  GenericSprite::Describe(fields);
  MEMBERS(fields, prizeSpawnCountMin, prizeSpawnCountMax, prizeSpawnRewardLevel, prizeSpawnCollideAgainstOption,
          prizeSpawnNotifyWhenMovedOption, prizeSpawnLifeTime, prizeSpawnPointRandomize, prizeSpawnWithVelocity,
          prizeSpawnRandomizeSpawnWithVelocity, prizeSpawnStartChasingMainCharacter);
  MEMBERS(fields, prizeApplyExplosion, prizeExplosionForce, prizeExplosionForceRandomize, prizeAppearClouds);
  MEMBERS(fields, countTowardsPearlCountInPickupPearlChallengeFloor, countTowardsPearlCountInAvoidPearlChallengeFloor,
          onlyExistIfChallengeModifiers);
}

void BaseEnemy::OnCreate() {
  selectSpawnSeed = GlobalRandom::DrawSeed();
  GenericSprite::OnCreate();
}

// Prizes

/// Equal draws from the start, however often they are repeated: one for the count, then one for each kind.
struct BaseEnemy::Drawn {
  explicit Drawn(const BaseEnemy& enemy)
      : random(enemy.selectSpawnSeed),
        count(ExtensionMethods::Range(random, enemy.prizeSpawnCountMin, enemy.prizeSpawnCountMax + 1)),
        row(rewards[static_cast<size_t>(enemy.prizeSpawnRewardLevel)]) {}
  Pooling::Prefab Next() { return row[ExtensionMethods::Range(random, 0, rewardCount)]; }

  SeededRandom random;
  const int count;

 private:
  const Pooling::Prefab* row;
};

int BaseEnemy::CalculatePearlTotalValue() const {
  Drawn drawn(*this);
  int total = 0;
  for (int i = 0; i < drawn.count; ++i)
    if (Pooling::Prefab kind = drawn.Next(); BasePickup::IsPickup(kind)) total += BasePickup::GetPickupScore(kind);
  return total;
}

void BaseEnemy::SpawnPrize(Vector3 position, float disablePickupForTime) {
  SpawnPrize(position, Vector3(prizeSpawnWithVelocity, 0), disablePickupForTime);
}

void BaseEnemy::SpawnPrize(Vector3 position, Vector3 spawnWithVelocity, float disablePickupForTime) {
  if (hasSpawnedPrize) return Logging::LogError(object().name + ": prize has already been spawned");
  hasSpawnedPrize = true;
  Drawn drawn(*this);
  for (int i = 0; i < drawn.count; ++i) {
    Vector3 place = position + Vector3(Random::InDisc() * prizeSpawnPointRandomize, 0);
    Spawnable* prize = PickupRelease::Spawn(drawn.Next(), place,
                                            {.velocity = spawnWithVelocity,
                                             .randomizeVelocity = prizeSpawnRandomizeSpawnWithVelocity,
                                             .disablePickupForTime = disablePickupForTime,
                                             .lifeTime = prizeSpawnLifeTime,
                                             .startChasingMainCharacter = prizeSpawnStartChasingMainCharacter,
                                             .applyExplosion = prizeApplyExplosion,
                                             .explosionPoint = Flat(object().Position()),
                                             .explosionForce = prizeExplosionForce,
                                             .explosionForceRandomize = prizeExplosionForceRandomize,
                                             .collideAgainst = prizeSpawnCollideAgainstOption,
                                             .notifyWhenMoved = prizeSpawnNotifyWhenMovedOption});
    PickupRelease::ShowSpawnAppearCloud(prizeAppearClouds, place);
    auto* pickup = prize && prizeSpawnStartChasingMainCharacter ? prize->Get<BasePickup>() : nullptr;
    if (!pickup) continue;
    chasingPrizes.push_back(pickup);
    pickup->SetOnDestroyedOrDespawnedMethod(
        {this, [this](BasePooledBehaviour& gone, bool) { OnSpawnedPrizeDestroyedOrDespawned(gone); }});
  }
}

void BaseEnemy::BreakToPieces(SpriteAnimator& animator, bool hasPrize) {
  constexpr float disablePickupForTime = 0.4f;
  animator.PlayFrom("break");
  if (IsInsideVisibleArea()) AudioManager::PlayVaseSmashAudioClip();
  if (hasPrize && !HasSpawnedPrize()) SpawnPrize(object().Position(), disablePickupForTime);
}

void BaseEnemy::OnSpawnedPrizeDestroyedOrDespawned(BasePooledBehaviour& prize) {
  if (std::erase(chasingPrizes, &prize) == 0)
    Logging::LogError(object().name + ": we got notified by a prize pickup that we didn't spawn");
}

void BaseEnemy::OnMainCharacterDie() {
  for (const auto& prize : std::exchange(chasingPrizes, {})) {
    auto* pickup = prize ? prize->object().Get<BasePickup>() : nullptr;
    if (!pickup) continue;
    if (pickup->CanBeDisappeared()) pickup->Disappear();
    pickup->ClearOnDestroyedOrDespawnedMethod();
  }
}

// On generated floors

void BaseEnemy::OnPlaceChunk(const ChunkPlacement& chunk) {
  iChunkWithinSection = chunk.iChunkWithinSection;
  chunksInSectionCount = chunk.chunksInSectionCount;
}

bool BaseEnemy::OnPlaceSectionChunks(const SectionPlacement& section) {
  if (section.order != NotifiedOnPlaceChunkOrder::Order2) return true;
  using namespace ChallengeFloorChallenges;
  const ChallengeCombo none, &combo = section.challengeCombo ? *section.challengeCombo : none;
  bool isInTheMiddle = iChunkWithinSection >= 2 && iChunkWithinSection < chunksInSectionCount - 1;
  if (combo.playerPearlBehaviour == PlayerPearlBehaviours::AvoidPearls && isInTheMiddle) prizeSpawnLifeTime = 1;
  needDestroyIfChallengeModifiers =
      onlyExistIfChallengeModifiers != Modifiers::None &&
      (!section.isChallenge || (onlyExistIfChallengeModifiers & combo.modifiers) == Modifiers::None);
  return true;
}

// The heroine and others

void BaseEnemy::OnSpriteRequestBoundsUpdate(Sprite& sprite, const Box& newBounds) {
  if (!CheckActive() || sprite.object().tag == enemyTag || !IsSolidTag(sprite.object())) return;
  GenericSprite::OnSpriteRequestBoundsUpdate(sprite, newBounds);
}

void BaseEnemy::FloorBumped() {
  instancesOf<BaseEnemy>.ForEach([](BaseEnemy& enemy) {
    if (enemy.object().IsActive()) enemy.OnFloorBumped();
  });
}

void BaseEnemy::DisappearAllActiveEnemiesAfterMainCharacterReachedSafeArea() {
  const Heroine* heroine = Heroine::Instance();
  if (!heroine) return;
  instancesOf<BaseEnemy>.ForEach([&](BaseEnemy& enemy) {
    if (enemy.object().IsActive() && enemy.object().Position().y > heroine->object().Position().y)
      enemy.DisappearAfterMainCharacterReachedSafeAreaIfNeeded();
  });
}
