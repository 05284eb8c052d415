#pragma once
#include "engine/sprites/SpriteAnimator.h"
#include "engine/sprites/TextMesh.h"
#include "kit/Platform.h"
#include "kit/StateMachine.h"

/// A moon with a number in the lower left corner of the view. It counts on the interface clock, so also while play is
/// paused.
class MoonCounter : public Component {
 public:
  struct States;

  static MoonCounter* Instance();  // made when it is first asked for in a scene

  void Describe(Fields& fields) override {
    MEMBERS(fields, localPosition, appearingRipplePower, cantUnlockWaveAmplitude);
  }

  void SetCounter(int newCount);
  void Increment();
  void Appear(bool doAnimation, float waitBeforeAppear);
  void FlashCantUnlock();  // it shakes: there are too few
  void FadeOut();          // also what is still to appear
  void SetRenderersEnabled(bool isEnabled);
  bool IsStateInvisible() const;

  bool DisplaceOverBorder = false;  // it stays above a certain height, except while there are dark borders

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  void SetAlpha(float sprite, float text);
  void Set(const char* shaderValue, float value);

  Vector2 localPosition{1, 1};
  Curve appearingRipplePower;     // over its way in, 0 to 1
  Curve cantUnlockWaveAmplitude;  // over seconds

  int count = 0;
  std::optional<float> appearAtTime;  // interface time
  bool appearAtTimeDoAnimation = false;
  Ref<engine::TextMesh> textMesh;
  Ref<SpriteAnimator> mainSpriteAnimator;
  Color startPowerLineColor;
  Hidden<States> states;
};
