#pragma once
#include "engine/sprites/SpriteAnimator.h"
#include "kit/Platform.h"
#include "kit/StateMachine.h"

/// The heroine's mask: it drops into the scene along two curves and stays on the floor.
class MainCharacterMask : public Component {
 public:
  struct States;

  void Describe(Fields& fields) override;

  void SwitchToDropping();
  void SwitchToHiding();

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  void ShowLandingDust() const;

  Curve dropCurveX, dropCurveY;  // places over seconds
  Ref<SpriteAnimator> spriteAnimator;
  Hidden<States> states;
};
