#pragma once
#include "collision/Sprite.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/StateMachine.h"
#include "kit/StateSwitcher.h"

/// A piston in the melt. Under her feet it sinks, or rises, to the next of its heights, once or time after time; it may
/// set off another one, be set off by another, or swing by itself. The part below the melt is hidden.
class LavaSinkingPlatform : public Component {
 public:
  struct States;
  enum class StateNames { Idle, Move, Wave };
  enum class TriggerBehaviours { TriggerOnce, TriggerLoop, Continous, None, TriggerMany };
  enum class TriggerTypes { StepOn, None };
  enum class ShowingMoveDirections { Down, Up, UpDown, None };
  enum class Sizes { Big, Small };

  void Describe(Fields& fields) override;

  void Trigger();
  void BeginAnew();
  float FindAutomaticMovementLoopVolume() const;

 protected:
  void OnFirstRun() override;
  void OnStep() override;

 private:
  bool IsWaving() const { return !stateSlots.empty() && stateSlots[0].stateName == StateNames::Wave; }
  bool CanBeTriggered() const { return triggerBehaviour != TriggerBehaviours::Continous; }
  size_t Step(size_t count) const { return (stepCount + static_cast<size_t>(stepCountOffset)) % count; }
  float EndHeight() const { return heights[(Step(heights.size()) + 1) % heights.size()]; }
  void SetHeight(float height);
  float FindProximityVolume() const;
  void NoticeStanding();
  void Rumble(const Curve& shake, float share) const;
  void PlayArrows(const char* clip) const;
  void PlayFoams(const char* clip) const;

  std::vector<StateSlot<StateNames>> stateSlots;
  std::vector<float> heights{0, 4.15f};  // of its top, from 5.25 units below its place; 0 is sunk
  std::vector<TriggerTypes> triggerTypes{TriggerTypes::StepOn};  // for each step
  TriggerBehaviours triggerBehaviour = TriggerBehaviours::TriggerOnce;
  int stepCountOffset = 0;
  float timeOffset = 0;  // seconds; for a swinging one, whole rounds as well
  Ref<LavaSinkingPlatform> triggerOnSteppedOn;
  Curve sinkingHeightAnimationCurve, risingHeightAnimationCurve;  // shares, over that of the slot
  Curve sinkingShakeAnimationCurve, risingShakeAnimationCurve;
  Curve waveAnimationCurve;  // between the first two heights
  ShowingMoveDirections showingMoveDirection = ShowingMoveDirections::Down;
  Sizes size = Sizes::Small;

  Ref<Sprite> bodySprite;
  Ref<SpriteAnimator> arrowSpriteAnimator, foamFrontSpriteAnimator, foamBackSpriteAnimator;
  float baseline = 0;           // of all heights
  float bodyTopToPosition = 0;  // from its top down to its place
  float lastSetHeight = 0;
  size_t stepCount = 0;
  bool hasTriggeredSteppedOn = false, hasTriggeredTriggerOnSteppedOn = false;
  StateSwitcher stateSwitcher;
  Hidden<States> states;
};
