#pragma once
#include "engine/sprites/Sprite.h"
#include "kit/Platform.h"

/// A large picture that comes up and slides along while the heroine walks past.
class BackgroundIllustration : public Component {
 public:
  void Describe(Fields& fields) override;

 protected:
  void OnFirstRun() override;
  void OnLateStep() override;

 private:
  void Show(float heroineX, float share);

  Curve alphaCurve, positionCurve;  // over the walk past it, 0 to 1
  bool bob = true;
  float showWidth = 20;

  Vector3 startPosition, startPositionShadow;
  Ref<engine::Sprite> sprite, shadow;
};

/// A floating island.
class BackgroundIsland : public Component {
 public:
  void Describe(Fields& fields) override;

 protected:
  void OnFirstRun() override;
  void OnStep() override;

 private:
  float waveAmplitude = 1, waveAmplitudeRandomize = 0.5f;  // pixels
  float waveFrequency = 1, waveFrequencyRandomize = 0.5f;  // radians a second
  float waveTimeOffset = 0;
  Vector3 startPosition;
};

/// A backdrop that is stretched over the view, once.
class Background1_6 : public Component {
 protected:
  void OnFirstRun() override;
};
