#pragma once
#include "enemies/BeeShot.h"
#include "enemies/BounceableEnemy.h"
#include "enemies/RidingEnemy.h"
#include "engine/graphics/ParticleSystem.h"
#include "kit/StateSwitcher.h"
#include "objects/TileTrackRider.h"

class InsectNest;

/// A bee that flies straight on, bobbing, and turns round at walls and at the edge of its limits; or follows a track in
/// time with all others. It may let drops fall. One bounce kills it.
class Bee : public RidingEnemy<BounceableEnemy, TileTrackRider> {
 public:
  struct States;
  enum class ShootStateNames { Idling, Shooting };

  void Describe(Fields& fields) override;
  void OnMainCharacterBouncedOff() override;

  void OnPlaceChunk(const ChunkPlacement& chunk) override;
  bool OnPlaceSectionChunks(const SectionPlacement& section) override;
  /// Draws the one number with which all bees of a section compare themselves. Called before the section's notices.
  static void OnStartPlaceChunks();

  float FindFlyingVolume() const;

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnLateStep() override;

  bool IsDying() const override;
  void Die() override;
  void Respawn() override;
  void DisappearAfterMainCharacterReachedSafeAreaIfNeeded() override;

 private:
  /// Lets a drop fall when its slot begins.
  struct Shooting : ISwitchable {
    explicit Shooting(Bee& bee) : bee(bee) {}
    void SwitchState(int iState) override;
    bool CanSwitchState(int, bool) override { return true; }
    Bee& bee;
  };

  bool Move(Side side, float distance);
  Vector2 ExtraDisplacement(Vector2 direction, Vector2 time) const;
  void Mirror(bool mirrored);
  bool IsMirrored() const;
  bool IsSheBehind() const;
  void ForgetDeath();
  void ComeBack();

  void Shoot();
  void TakeShotsBack();
  void PauseShooting(bool paused);

  void FindNest(const LevelGeneration::ChunkInstanceInfo& chunk);

  // The ride along the track
  bool FollowsClock() const { return tileTrack && !tileTrackUseLocalTime; }
  float LoopTime() const;
  float Loops() const;  // loops since the clock started, including the part of the present one
  Vector3 PlaceOnTrack(float share) const;

  // Free flight
  Vector2 startMoveDirection{-1, 0};
  float moveVelocity = 1;  // units a second
  Vector3 collisionBoundsOffset;
  bool useMovementLimits = false;
  Box movementLimits{{}, {3, 3, 0}};  // relative to where it starts
  Collision::CollideAgainst bodyCollideAgainst = Collision::CollideAgainst::TilesAndSprites;
  // An extra wobble: curves over seconds, across and along the world or its path
  Curve extraDisplacementXCurve, extraDisplacementYCurve;
  Vector2 extraDisplacementSpeed{1, 1}, extraDisplacementScale;
  float extraDisplacementTimeRandomization = 1;
  bool extraDisplacementLocal = false;

  // On a track
  float moveTime = -1;                 // of a loop, where `moveVelocity` is negative
  bool tileTrackUseLocalTime = false;  // the loop begins when it appears
  bool disappearOnTraversalCurveLoop = false, showRespawnEffects = false;
  Ref<InsectNest> insectNest;
  float notifyInsectNestAtDistanceAlongTileTrack = -1;

  bool autoRespawn = false;
  float autoRespawnTime = 3;

  std::vector<StateSlot<ShootStateNames>> stateSlotsShoot;
  float enableShootingForRankIdlingDuration = 2.5f, enableShootingForRankIdlingDurationRandomization = 0;
  float enableShootingForRankShootingDuration = 0.3f, enableShootingForRankShootingDurationRandomization = 0;
  BeeShot::Settings shotSettings;

  Ref<SpriteAnimator> animator;
  Ref<engine::ParticleSystem> particleSystem;
  Ref<Object> shootFrom;
  Vector2 extraDisplacementTimeOffset;
  float lastAppearedTime = -100, lastStartedDyingTime = -100;
  int lastStartedDyingLoopCount = -1;
  LevelGeneration::DifficultyRanks difficultyRank = LevelGeneration::DifficultyRanks::Rank0;
  bool switchToShootingBee = false;
  Shooting shooting{*this};
  StateSwitcher stateSwitcherShoot;
  std::vector<Ref<BeeShot>> shots;
  Hidden<States> states;
};
