#pragma once
#include "enemies/DiscShots.h"
#include "kit/StateMachine.h"
#include "pickups/PickupRelease.h"

/// A face in a wall that wakes when she comes near, and shoots discs as long as she stays. Now and then it spits out a
/// pickup instead.
class StoneFaceShoot : public GenericSprite, public INotifiedOnPlaceChunk {
 public:
  struct States;
  enum class ShotPatterns { SingleCurved, SinglePhysics, TripleCurved };

  void Describe(Fields& fields) override;
  void OnPlaceChunk(const ChunkPlacement& chunk) override;

  void BeginAnew();

 protected:
  void OnFirstRun() override;
  void OnStep() override;

 private:
  bool IsMirrored() const { return spriteAnimator->ShownOn().flipX; }
  float Mirrored(float x) const { return IsMirrored() ? -x : x; }
  bool IsSheNear() const;
  void Shoot();  // or spits
  bool ShootsPickup();
  void ShootNoPhysics(float startSpawnTrailTimeOffset, float height, Vector2 velocity);
  void ShootPhysics();
  void ShootPickup() const;
  void Remember(DiscShot* disc);

  Ref<SpriteAnimator> spriteAnimator;  // by default that of its child "sprite"
  ShotPatterns shotPattern = ShotPatterns::SingleCurved;
  float waitBetweenShotsTime = 3;  // a cycle, seconds
  DiscShotNoPhysics::Settings shot;

  Pooling::Prefab pickupPrefab = Pooling::Prefab::None;
  PickupRelease::NotifyWhenMovedOptions pickupNotifyWhenMovedOption =
      PickupRelease::NotifyWhenMovedOptions::MainCharacterOnly;
  PickupRelease::CollideAgainstOptions pickupCollideAgainst = PickupRelease::CollideAgainstOptions::Nothing;
  float pickupLifetime = 8;
  int shootPickupEvery = 0;  // discs before a pickup may come; negative: none ever does
  float shootPickupEveryAfterChance = 0.7f;

  Vector3 mouth;
  Box triggerBounds;
  int shotsSinceLastShootPickup = 0;
  std::vector<Ref<DiscShot>> discs;
  Hidden<States> states;
};
