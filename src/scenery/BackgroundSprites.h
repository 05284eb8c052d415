#pragma once
#include "engine/maths/Curve.h"
#include "engine/sprites/Sprite.h"

/// A large picture that comes up and slides along while the heroine walks past.
class BackgroundIllustration : public engine::Component {
 public:
  void Describe(engine::Fields& fields) override;

 protected:
  void OnFirstRun() override;
  void OnLateStep() override;

 private:
  void Show(float heroineX, float share);

  engine::Curve alphaCurve, positionCurve;  // over the way past it, 0 to 1
  bool bob = true;
  float showWidth = 20;

  engine::Vector3 startPosition, startPositionShadow;
  engine::Ref<engine::Sprite> sprite, shadow;
};

/// A floating island.
class BackgroundIsland : public engine::Component {
 public:
  void Describe(engine::Fields& fields) override;

 protected:
  void OnFirstRun() override;
  void OnStep() override;

 private:
  float waveAmplitude = 1, waveAmplitudeRandomize = 0.5f;  // pixels
  float waveFrequency = 1, waveFrequencyRandomize = 0.5f;  // radians a second
  float waveTimeOffset = 0;
  engine::Vector3 startPosition;
};

/// A backdrop that is stretched over the view, once.
class Background1_6 : public engine::Component {
 protected:
  void OnFirstRun() override;
};
