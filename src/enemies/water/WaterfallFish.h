#pragma once
#include "enemies/BaseEnemy.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/StateMachine.h"
#include "kit/StateSwitcher.h"
#include "pickups/AwaitedZone.h"

/// A fish that swims up a waterfall, and leaps out of it again and again: then she can bounce off its back. That only
/// upsets it: it dives and is soon back. It may wait in the water for her, the zone beside it, and may follow her.
class WaterfallFish : public BaseEnemy {
 public:
  struct States;
  enum class StateNames { Swim, Disappear, Appear, WaitToFollow };

  void Describe(Fields& fields) override;
  void OnMainCharacterBouncedOff() override;
  void OnPlaceChunk(const ChunkPlacement& chunk) override;

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnStep() override;
  void OnMainCharacterSpawn() override;
  void DisappearAfterMainCharacterReachedSafeAreaIfNeeded() override;

 private:
  float SwimmingInOutLoopTime() const;
  bool IsTimeOutside() const { return SwimmingInOutLoopTime() < outsideWaterfallTime; }
  void RestartInOutLoop();

  // Its place
  void SetPositionAlongPath();
  void SetPositionAlongPath(float share);
  void SetPositionFollowing();
  Vector3 CalculateDipPositionOffset();

  Vector3 startPositionLocal{0, -5, 0}, endPositionLocal{0, 5, 0};  // of its path
  std::vector<StateSlot<StateNames>> stateSlots;                    // one round takes it along its path once
  float timeOffset = 0;
  int loopToSlotIndex = 0;
  float insideWaterfallTime = 1.2f, outsideWaterfallTime = 2, upsetInsideWaterfalltime = 1.4f;  // seconds
  Curve waveX, waveY;                                                                           // over seconds
  Vector2 waveScale{1, 1};
  Curve dipAnimationCurve;  // units, while it is upset
  bool isFollowing = false;

  Ref<SpriteAnimator> animator;
  AwaitedZone zone;
  Vector3 startPosition, endPosition;
  float accelerateScale = 0;                 // units a second
  float swimmingInOutLoopTimeOffset = 0;     // begins a round when it comes out
  float setPositionAlongPathTimeOffset = 0;  // seconds that it has slid back
  float dipStartTime = -1;
  Vector3 lastDip;
  StateSwitcher stateSwitcher;
  Hidden<States> states;
};
