#pragma once
#include "engine/sprites/SpriteAnimator.h"
#include "kit/GameTime.h"
#include "kit/Instances.h"

/// A wheel on the temple. It stands still until the wind comes.
class TempleEntrancePropeller : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, accelerationAnimationCurve); }

  static void StartAccelerationCurve();  // all of them
  void StartAccelerationCurveInternal() { startAccelerationCurveTime = GameTime::time; }
  void SetSlateSpriteHighlight(float highlight);

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  Curve accelerationAnimationCurve;  // how fast it turns, over seconds
  Ref<SpriteAnimator> animator;
  float randomizeRotationVelocity = 1, rotation = 0;
  std::optional<float> startAccelerationCurveTime;
};
