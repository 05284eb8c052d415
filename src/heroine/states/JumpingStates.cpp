#include "heroine/states/JumpingStates.h"

#include "collision/Sprite.h"
#include "enemies/insects/BouncyFlower.h"
#include "heroine/states/FloorStates.h"
#include "kit/GameTime.h"

using States = MainCharacterMove::States;

void States::JumpingBase::Initialize(float jumpStartTime, bool wasReleased) {
  bool isNew = jumpStartTime < 0;
  startTime = isNew ? GameTime::time : jumpStartTime;
  jumpButtonReleased = wasReleased;
  if (isNew) Physics().Clear(false);
  if (!jumpButtonReleased) Physics().SetVerticalVelocity(VerticalVelocity());
}

float States::JumpingBase::VerticalVelocity() const {
  return 0.9f * She().curves.jumpAnimationCurve.At(Passed() * 1.5f);
}

void States::JumpingBase::update(float) {
  constexpr float cutShort = 0.85f;
  if (!jumpButtonReleased) {
    jumpButtonReleased = Machine().ReleasedJumpButton();
    Physics().SetVerticalVelocity(VerticalVelocity() * (jumpButtonReleased ? cutShort : 1));
  }
  if (Physics().Velocity().y < 0) Machine().SwitchToFalling();
}

void States::Jumping::update(float deltaTime) {
  JumpingBase::update(deltaTime);
  if (IsCurrent() && Machine().HasTurnedAround()) SwitchTo<JumpingTurning>(startTime, jumpButtonReleased);
}

void States::JumpingTurning::update(float deltaTime) {
  JumpingBase::update(deltaTime);
  if (IsCurrent() && !Animator().IsPlaying()) SwitchTo<Jumping>(startTime, jumpButtonReleased);
}

// Just above the ground, or just beyond its edge, she may still jump.
bool States::JumpFromMidAirIfNeeded() {
  constexpr float reach = 0.25f, afterEdge = 0.2f;  // units, seconds
  if (!PressedJumpButton()) return false;
  FloorUnderFeet floor;
  bool isNearFloor = IsTouchingFloor(reach, floor) && (isInvulnerable || !floor.HurtsTouch()) &&
                     !(floor.sprite && floor.sprite->object().Get<BouncyFlower>());
  bool isBeyondEdge = GameTime::time - lastTimeStoodOnFloor < afterEdge && IsBackTouchingFloor(reach);
  if (!isNearFloor && !isBeyondEdge) return false;
  ShowDustSprite(DustAnimations::Jump);
  SwitchTo<Jumping>(-1.0f, false);
  return true;
}
