#pragma once
#include "heroine/states/FallingStates.h"

/// A jump from the ground: the longer the jump button is held, the higher it goes. None of the controls has such a
/// button yet: `PressedJumpButton` is where one would come in.
struct MainCharacterMove::States::JumpingBase : AirborneState {
  bool FallsByGravity() const override { return jumpButtonReleased; }
  bool LandsOnSlopes() const override { return jumpButtonReleased; }
  void Initialize(float jumpStartTime, bool wasReleased);  // a time of -1: from now on
  void update(float deltaTime) override;

 protected:
  bool jumpButtonReleased = false;

 private:
  float VerticalVelocity() const;
};

struct MainCharacterMove::States::Jumping : JumpingBase {
  void begin() override { Play("flying"); }
  void update(float deltaTime) override;
};

struct MainCharacterMove::States::JumpingTurning : JumpingBase {
  void begin() override { Play("turningJumping"); }
  void update(float deltaTime) override;
  void end(StateType) override { Mirror(); }
};
