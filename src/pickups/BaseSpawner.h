#pragma once
#include "levelgen/NestedChunk.h"
#include "pickups/PickupRelease.h"
#include "pickups/SpawnBehaviour.h"
#include "pickups/SpawnKinds.h"
#include "pickups/SpawnPattern.h"

class BasePickup;
class BasePooledBehaviour;
class PhysicsPickup;
class PickupSecretParticles;

/// A source of a group of pickups, and of a prize when she has picked up all of it. `kinds` says which they are,
/// `pattern` where and how they come. Beside a pickup, usually a chest, it waits until that is taken. Things that drop
/// pickups without being a spawner use `PickupRelease`.
///
/// An owner that wants to take the group back calls `ForceTrackSpawnedObjects` when it is created.
class BaseSpawner : public PoolMessageReceiver, public ITileTrackEdited, public INotifiedOnPlaceChunk {
 public:
  using AppearClouds = PickupRelease::AppearClouds;
  /// The start of a pickup.
  struct Start {
    Vector3 velocity{};
    Vector2 randomizeVelocity{0.1f, 0.1f};
    float lifeTime = 0;  // seconds; 0: the pickup's own
    bool startChasingMainCharacter = false;
  };

  void Describe(Fields& fields) override;

  bool IsSpawningEnabled() const { return isSpawningEnabled; }
  void SetSpawningEnabled(bool enabled) { isSpawningEnabled = enabled; }
  bool HasFinishedSpawning() { return Behaviour().HasFinishedSpawning(); }
  virtual void Reset();  // the group begins anew

  // The pickups it has put out. Only for spawners that keep track of them
  void ForceTrackSpawnedObjects();
  bool AnySpawnedObjectsRemaining() const;
  void StartFlickeringSpawned();
  void DespawnAllSpawnedObjects();
  void DespawnEverythingAndDisableSpawning();

  // For its behaviour
  Spawnable* Spawn(int index, Vector3 position);  // one of the group
  void SpawnPrize();
  bool OwesPrize() const { return kinds.IsPrizePrefabNotNone() && !hasSpawnedPrize; }
  Vector3 SpawnPoint() const { return PlaceOf("spawnPoint"); }
  virtual float WaveTime() const;

  // What will come, counted in advance; the prize counts, too
  int CalculatePearlTotalValue() const;
  int CalculateSpawnCount(Pooling::Prefab lookForPrefab) const;
  int CalculateSpawnCount() const { return pattern.CalculateSpawnCount(); }
  bool FindWillSpawnPrize() const;
  bool countTowardsPearlCountInPickupPearlChallengeFloor = true,
       countTowardsPearlCountInAvoidPearlChallengeFloor = true;

  // On generated floors
  const TileTrackPath& TrackPath() const override { return pattern.path; }
  void Mark(engine::Marks& marks) const override;
  void OnPlaceChunk(const ChunkPlacement& chunk) override;
  bool OnPlaceSectionChunks(const SectionPlacement& section) override;
  void OverwriteSettingsForChallengeFloorSection();                    // of one that flies with a pickup: a dense trail
  int ChunkWithinSectionIndex() const { return iChunkWithinSection; }  // -1: not on a generated floor
  int ChunksInSectionCount() const { return chunksInSectionCount; }

  // In the column between two of them
  void OnBetweenGeneratedFloorsChunkPlace(bool flip);  // some stay away
  void OnBetweenGeneratedFloorsChunkMove(Vector2 offset);
  void OnBetweenGeneratedFloorsChunkRemove();

  void OnMainCharacterSpawn();

  SpawnKinds kinds;
  SpawnPattern pattern;
  Start start{.lifeTime = 3}, prizeStart{.lifeTime = 15};
  AppearClouds appearCloud = AppearClouds::Normal;
  bool prizeDisplaceToVerticalOffsetFromTileTrackEnd = false;  // the prize comes there
  float delaySpawningByTime = 0;  // seconds after a trigger, or after she went through a hoop

  void OnDespawned() override;

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  SpawnBehaviour& Behaviour();
  bool IsMainCharacterNear() const;
  bool IsTrackingSpawnedObjects() const;
  void BeginAnew();
  void CreateTrack();
  void DropPrizeInsideSolid();
  void PopPickupInside();
  Vector3 PlaceOf(std::string_view child) const;
  Vector3 PrizeSpawnPoint() const;
  std::vector<Pooling::Prefab> FindAllKinds() const;

  Spawnable* Release(Pooling::Prefab kind, Vector3 position, const Start& how);
  void ShowAppearCloud(Vector3 position);
  void HideSecretParticles();
  void DespawnAllSpawnedAppearClouds();

  void OnPickedUp(BasePickup& pickup, Side side);
  void OnDisappeared(BasePickup& pickup);
  void OnDestroyedOrDespawned(BasePooledBehaviour& spawned, bool destroyed);
  void LetGo(BasePickup& pickup);
  void LetAllGo(bool takeBack);

  void FindPickupInside(const LevelGeneration::ChunkInstanceInfo& chunk);
  void ShortenLifeTimes(const SectionPlacement& section);

  // Authored
  float gravityMultiplier = 1, maxVelocityMultiplier = 1;
  float disablePickupForTime = 0.5f;  // seconds
  bool applyExplosion = false;        // pushes them away from the child "explosionPoint"
  float explosionForce = 1, explosionForceRandomize = 0.4f;
  bool makeSpawnedPhysicsSpriteSquashOnLand = false;
  PickupRelease::NotifyWhenMovedOptions notifyWhenMovedOption = PickupRelease::NotifyWhenMovedOptions::DontSet;
  PickupRelease::CollideAgainstOptions collideAgainstOption = PickupRelease::CollideAgainstOptions::DontSet;
  Point spawnPositionStep;  // pixels from one to the next
  float prizeDisplaceToVerticalOffsetFromTileTrackEndOffset = 0;
  bool spawnPickupSecretParticles = false;
  Ref<PhysicsPickup> pickupInside;  // one of the level, which comes out with the group
  float pickupInsideOffset = -0.4f;
  bool disappearOnPhysicsSpriteDestroyedOrDespawned = false;  // the pickup beside it goes when one of these does
  bool despawnEverythingOnMainCharacterSpawn = false, resetOnMainCharacterSpawnInternal = false;
  bool disableAlwaysPrizeOnChallengeSection = false;

  /// Decides whether it is left out of a generated floor.
  struct Removal {
    float disableProbability = 0;
    float disableProbabilityScaleOnChallengeSection = 0.2f;
    bool disableAlwaysOnChallengeSection = false;
    std::vector<LevelGeneration::ConditionallyPlacedNestedChunkMessageOperationAndFlags> destroyIfNestedChunkMessage;

    void Describe(Fields& fields);
    bool Decide(const ChunkPlacement& chunk) const;
  } removal;

  // The group
  bool isSpawningEnabled = true;
  bool waitsForMainCharacter = false;         // until she comes along on its storey
  std::unique_ptr<SpawnBehaviour> behaviour;  // made when it is first needed: tracks come late
  bool hasSpawnedSomething = false, hasSpawnedPrize = false, hasPoppedPickupInside = false;
  Vector2 spawnPositionOffset;
  bool spawnPositionStepFlipHorizontally = false;
  std::optional<Vector3> prizePointAtTrackEnd;
  Ref<PickupSecretParticles> spawnedPickupSecretParticles;
  bool forceTrackSpawnedObjects = false;
  std::vector<Ref<BasePickup>> spawnedObjects;
  std::vector<Ref<Spawnable>> spawnedAppearClouds;  // in the column between floors

  // Its place on a generated floor
  TileTrackPlacement placement;
  bool isOnBetweenChunk = false, selfDestroyLaterDueToLevelGeneration = false;
  int iChunkWithinSection = -1, chunksInSectionCount = -1;
};
