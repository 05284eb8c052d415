#pragma once
#include "kit/Platform.h"

/// Makes its object tremble up and down, always by the same distance, for as long as its power lasts.
class Shake : public Component {
 public:
  void Describe(Fields& fields) override;
  void AddShake(float power) { shakePower += power; }

 protected:
  void OnFirstRun() override { startPosition = object().Position(); }
  void OnStep() override;

 private:
  float shakePower = 0;
  float shakePowerMultiplier = 1;  // units
  float shakePowerDecaySpeed = 1;  // a second
  float shakeUpdateTime = 0.01f;   // seconds between two moves
  double lastTimeShaked = -100;
  Vector3 startPosition;
};
