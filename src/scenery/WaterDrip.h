#pragma once
#include "collision/PlacementNotices.h"
#include "engine/maths/Curve.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/Spawnable.h"

/// A drop that falls and splashes at a given height.
class WaterDrip : public PoolMessageReceiver {
 public:
  static WaterDrip* Spawn(Vector3 position, float floorCollisionHeight);
  void Initialize(float floorCollisionHeight);

  void Describe(Fields& fields) override { MEMBERS(fields, fallVelocity); }

  /// The box of a drop at that place.
  static Box MakeCollisionBounds(Vector3 position);

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  void Fall();
  void Splash();

  Curve fallVelocity;  // over units of 0.6 s
  Ref<SpriteAnimator> mainSpriteAnimator;
  float cachedFloorCollisionHeight = 0;
  float startTime = 0;
  bool isFalling = true;
};

/// A damp spot below the ceiling. Now and then a drop gathers there and falls to the floor.
class WaterDripSpawner : public Component, public INotifiedOnPlaceChunk {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, isUsedInProceduralLevel); }
  bool OnPlaceSectionChunks(const SectionPlacement& section) override;

 protected:
  void OnCreate() override;
  void OnEnabled() override { Wait(); }
  void OnLateStep() override;

 private:
  void SetUp();
  void StickToCeiling();
  void FindFloor();
  void Wait();

  bool isUsedInProceduralLevel = false;  // set up when its chunk has been placed

  Ref<SpriteAnimator> mainSpriteAnimator;
  bool isSetUp = false;
  float cachedFloorCollisionHeight = 0;
  float startTime = 0, waitTime = 0;
  bool isWaiting = true, hasSpawnedWaterDrip = false;
};
