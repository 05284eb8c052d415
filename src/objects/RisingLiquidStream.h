#pragma once
#include "collision/PushingLiquidStream.h"
#include "engine/graphics/ParticleSystem.h"
#include "kit/StateMachine.h"
#include "pickups/AwaitedZone.h"

/// A jet that rises out of the floor, stands, sinks back and rises again, or bursts up when it is triggered.
class RisingLiquidStream : public PushingLiquidStream {
 public:
  struct States;
  enum class Behaviours { Continuous, Triggered, Burst, BurstLoop, BurstLoopContinuous };

  void Describe(Fields& fields) override;

  bool IsExpanding() const;
  bool IsExpandingUsingCurve() const;
  bool IsContracting() const;
  bool IsDropping() const;
  bool IsHiding() const;

  // For rooms that control their jets.
  void ExpandAccordingToCustomCurve(float scale);
  void ExpandAccordingToCustomCurve() { ExpandAccordingToCustomCurve(customPositionCurveScale); }
  void Drop();  // unless it is down already
  void Hide();

  float PushForce() const override { return 1; }
  bool IsBurstingRisingLiquidStream() const override;
  float BurstingRisingLiquidStreamForce() const override { return burstingForce; }
  float BurstingVelocity() const;  // in velocity units of the heroine; -1, with a report, while it does not burst
  float FindProximityVolume() const override;

  void BeginAnew();

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  void SetHeight(float height);
  void ShowColumn(bool visible);
  void ShowFoamBottom(const engine::ClipRef& clip);
  void HideFoamBottom();
  void SetSplashing(bool splashing);

  Behaviours behaviour = Behaviours::Continuous;
  float timeOffset = 0;                            // seconds; jets with equal timing stay in phase
  float expandVelocity = 1, contractVelocity = 1;  // units a second
  float expandDistance = 7, restDistance = 1;      // heights
  float contractedRestTime = 3, expandedRestTime = 1;
  float warningTime = 1;
  float lastPushTime = 1, lastPushDistance = 0.6f;
  float customPositionCurveScale = 1;
  float expandUsingCurveDropAfterTime = -1;  // -1: never by itself
  float burstingForce = 1.3f;
  float burstLoopWaitBeforeExpandTime = 0;
  bool showFoamBottomInContinuousState = false;
  Curve customPositionCurve;    // height over the seconds of a burst
  Curve expandPositionCurve;    // 0 to 1
  Curve contractPositionCurve;  // 0 to 1, falling
  Curve dropPositionCurve;

  float expandTime = 0, contractTime = 0;
  struct Clips {
    engine::ClipRef body, foam, foamAppear, foamDisappear, foamBottom, foamBottomSplash;
  } clips;
  Ref<SpriteAnimator> foam, foamBottom;
  Ref<engine::ParticleSystem> splash;
  AwaitedZone zone;
  Hidden<States> states;
};
