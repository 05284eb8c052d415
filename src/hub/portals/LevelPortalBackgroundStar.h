#pragma once
#include "engine/sprites/Sprite.h"
#include "kit/Pooling.h"
#include "kit/StateMachine.h"

/// A star that rises through the view, twinkles, and comes in again below. `Show` fills the view with them.
class LevelPortalBackgroundStar : public PoolMessageReceiver {
 public:
  struct States;

  void Describe(Fields& fields) override { MEMBERS(fields, alphaMin, alphaMax, velocityMin, velocityMax); }

  static void Show();
  static void Hide();
  static void ApplyCameraDisplacement(Vector3 displacement);

 protected:
  void OnCreate() override;
  void OnLateStep() override;

 private:
  void ShowAlpha() const { sprite->color.a = wantAlpha * baseAlpha * Twinkle(); }
  float Twinkle() const;  // 0.5 to 1

  // Authored
  float alphaMin = 0, alphaMax = 1;
  float velocityMin = 0.8f, velocityMax = 1.2f;  // tens of units a second

  Ref<engine::Sprite> sprite;
  float baseAlpha = 1, alphaWaveFrequency = 1, alphaWaveOffset = 0, velocity = 0;
  float wantAlpha = 0;
  Hidden<States> states;
};
