#pragma once
#include "enemies/BaseEnemy.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/StateMachine.h"
#include "scenery/Glow.h"

/// An anvil that hovers, and now and then spits a flame where its horn points. Under her feet it wakes, rams the
/// ceiling, and sinks back. It may turn to face her.
class FacePlatformShoot : public BaseEnemy {
 public:
  struct States;

  void Describe(Fields& fields) override;
  void OnPlaceChunk(const ChunkPlacement& chunk) override;
  bool OnPlaceSectionChunks(const SectionPlacement& section) override;

  /// Tells its owner which sprite it has rammed. There is one owner.
  void SetOnCollideAgainstSpriteMethod(Callback<void(Sprite&)> method);

 protected:
  void OnFirstRun() override;
  void OnLateStep() override;
  void OnMainCharacterSpawn() override;

 private:
  bool IsFlipped() const { return object().LocalScale().x < 0; }  // looks left
  void Flip();
  bool NeedsFlip() const;
  bool IsInterrupted() const { return IsMainCharacterStanding() || NeedsFlip(); }
  float FindProximityVolume() const;
  void Shoot() const;
  void BakeCeiling();
  void Rise(float distance);
  void Smash(Sprite* hit);
  void ShowDust() const;

  bool startFacingLeft = true;
  bool faceTowardsMainCharacter = false;
  Curve riseVelocityCurve, dropVelocityCurve;  // over seconds; over units above its start
  float riseVelocityScale = 1, dropVelocityScale = 1;
  float rank0VelocityScale = 1, rank1VelocityScale = 1.12f, rank2VelocityScale = 1.24f;
  Collision::CollideAgainst collideAgainstCeiling = Collision::CollideAgainst::Tiles;
  float shootFrequency = -1;           // a second; 0 or less: never
  float shootFrequencyRandomness = 0;  // seconds that it may wait longer
  NotifyWhenMovedOptions shotNotifyWhenMovedOption = NotifyWhenMovedOptions::MainCharacterOnly;

  Ref<SpriteAnimator> spriteAnimator;
  Glow glow;
  Vector3 startPosition, originPosition;  // before it bobs
  float turnPoint = 0;
  float floatTimeOffset = 0, floatTimeScale = 1;
  std::optional<float> bakedCeilingHeight;  // of its middle; unset if it looks for the ceiling as it rises
  Callback<void(Sprite&)> onCollideAgainstSpriteMethod;
  Hidden<States> states;
};
