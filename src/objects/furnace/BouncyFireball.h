#pragma once
#include "collision/GenericSprite.h"
#include "engine/graphics/ParticleSystem.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/Leg.h"
#include "kit/StateMachine.h"
#include "kit/StateSwitcher.h"
#include "pickups/AwaitedZone.h"
#include "scenery/Glow.h"

/// A fireball that leaps out of the melt and back into it, along a row of points and back again. It follows its
/// timetable, three slots for each leap, so equal fireballs leap together. It may wait, hidden, for its zone "trigger".
class BouncyFireball : public GenericSprite, public INotifiedOnPlaceChunk {
 public:
  struct States;
  enum class StateNames { Appearing, JumpingBetweenPoints, Disappearing };

  void Describe(Fields& fields) override;
  void OnPlaceChunk(const ChunkPlacement& chunk) override;
  /// Makes it wait for its zone again. Not called when she comes back to life: fireballs carry on regardless.
  void OnMainCharacterSpawnInternal();
  void ResetStateSwitching() { stateSwitcher.Reset(0); }
  static float CalculateJumpTime(Vector2 start, Vector2 end);  // seconds that suit a leap, for its slot

 protected:
  void OnFirstRun() override;
  void OnLateStep() override;

 private:
  void FindNodes();
  Leg Jump() const;
  void JumpTo(Vector2 place);
  float FindProximityVolume() const;

  std::vector<StateSlot<StateNames>> stateSlots;
  float globalTimeOffset = 0;
  std::vector<Vector2> nodePositions;       // in the world; none, and on floors: the local ones
  std::vector<Vector2> nodeLocalPositions;  // from its place
  Vector2 nodePositionsExtraOffset;
  Curve jumpPositionXAnimationCurve, jumpPositionYAnimationCurve;  // shares, over that of the slot
  float extraJumpHeight = 0;
  bool appearOnTriggered = false;
  bool showAppearSplashes = true, showDisappearSplashes = true;

  Ref<SpriteAnimator> mainSpriteAnimator;
  Ref<engine::ParticleSystem> smokeTrail;
  Glow glow;
  AwaitedZone zone;
  bool isMirrored = false;
  StateSwitcher stateSwitcher;
  Hidden<States> states;
};
