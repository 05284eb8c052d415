#pragma once
#include "collision/GenericSprite.h"
#include "kit/BasePooledBehaviour.h"
#include "kit/ChallengeTypes.h"
#include "kit/StageNames.h"
#include "pickups/PickupRelease.h"

/// Base of every enemy, creature and breakable thing: it hears of the heroine's lives, may belong to certain challenges
/// only, and drops a prize once. If one bounce kills it, it is a `BounceableEnemy`.
class BaseEnemy : public GenericSprite, public virtual INotifiedOnPlaceChunk {
 public:
  enum class PrizeSpawnRewardLevels { level0, level1 };

  void Describe(Fields& fields) override;

  // The prize. Which pickups it has follows from the enemy's seed, so it can be counted before it is dropped.
  bool HasSpawnedPrize() const { return hasSpawnedPrize; }
  void SpawnPrize(Vector3 position, float disablePickupForTime);
  void SpawnPrize(Vector3 position, Vector3 spawnWithVelocity, float disablePickupForTime);
  int CalculatePearlTotalValue() const;
  bool countTowardsPearlCountInPickupPearlChallengeFloor = true,
       countTowardsPearlCountInAvoidPearlChallengeFloor = true;
  ChallengeFloorChallenges::Modifiers onlyExistIfChallengeModifiers = ChallengeFloorChallenges::Modifiers::None;

  /// True when the challenge is not the one that it belongs to: it then stays out of play.
  bool NeedDestroyIfChallengeModifiers() const { return needDestroyIfChallengeModifiers; }
  int ChunkWithinSectionIndex() const { return iChunkWithinSection; }  // -1: not on a generated floor
  int ChunkWithinSectionCount() const { return chunksInSectionCount; }

  void OnSpriteRequestBoundsUpdate(Sprite& sprite, const Box& newBounds) override;
  void OnPlaceChunk(const ChunkPlacement& chunk) override;
  bool OnPlaceSectionChunks(const SectionPlacement& section) override;

  virtual void OnMainCharacterSpawn() {}
  virtual void OnMainCharacterPostSpawn() {}  // after everything else has begun anew
  virtual void OnMainCharacterDie();

  // To all enemies
  static void FloorBumped();
  static void DisappearAllActiveEnemiesAfterMainCharacterReachedSafeArea();

 protected:
  void OnCreate() override;

  virtual void OnFloorBumped() {}
  virtual void DisappearAfterMainCharacterReachedSafeAreaIfNeeded() { hasSpawnedPrize = true; }

  virtual bool IsUsedInGeneratedLevel() const { return CleanLevelLoader::IsGeneratedLevel(); }
  /// For things of clay: it bursts, and lets its prize out.
  void BreakToPieces(SpriteAnimator& animator, bool hasPrize);

  bool needDestroyIfChallengeModifiers = false;

 private:
  struct Drawn;
  void OnSpawnedPrizeDestroyedOrDespawned(BasePooledBehaviour& prize);

  int prizeSpawnCountMin = 0, prizeSpawnCountMax = 0;
  PrizeSpawnRewardLevels prizeSpawnRewardLevel = PrizeSpawnRewardLevels::level0;
  PickupRelease::CollideAgainstOptions prizeSpawnCollideAgainstOption = PickupRelease::CollideAgainstOptions::Tiles;
  PickupRelease::NotifyWhenMovedOptions prizeSpawnNotifyWhenMovedOption =
      PickupRelease::NotifyWhenMovedOptions::DontSet;
  float prizeSpawnLifeTime = 4;  // seconds
  float prizeSpawnPointRandomize = 0;
  Vector2 prizeSpawnWithVelocity{0, 1.5f}, prizeSpawnRandomizeSpawnWithVelocity;
  bool prizeSpawnStartChasingMainCharacter = false;
  bool prizeApplyExplosion = false;  // away from the enemy
  float prizeExplosionForce = 1, prizeExplosionForceRandomize = 0.4f;
  PickupRelease::AppearClouds prizeAppearClouds = PickupRelease::AppearClouds::None;

  int selectSpawnSeed = 0;
  bool hasSpawnedPrize = false;
  std::vector<Ref<BasePooledBehaviour>> chasingPrizes;
  int iChunkWithinSection = -1, chunksInSectionCount = -1;
};

/// A plain sprite that is treated as an enemy.
class BaseEnemyDummySprite : public BaseEnemy {};
