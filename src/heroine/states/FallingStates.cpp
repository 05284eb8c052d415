/*
 * Lets her fall, turn around in the air and land. Falling and FallingTurning hand over to each
 * other, and both first limit the speed, then try a jump, then a landing. The landing check is
 * static, so that flying can share it.
 */
#include "heroine/states/FallingStates.h"

#include "heroine/states/BounceStates.h"
#include "heroine/states/PortalStates.h"

using States = MainCharacterMove::States;

void States::AirborneState::GoOnFalling() const {
  constexpr int flutterFrames = 2;
  engine::ClipRef clip = She().Clip("falling");
  // Skips the first two frames: at 10 frames a second the clip starts at 0.2001 s, the small extra
  // keeping it past the frame's edge.
  Animator().PlayFrom(clip, clip ? flutterFrames / clip->rate + 0.0001f : 0);
}

void States::FallingBase::update(float) {
  // A hop may have replaced this state, which is why the callers ask IsCurrent() afterwards.
  if (Machine().HopsInTheAir()) return;
  if (Physics().Velocity().y < maxFallVelocity) Physics().SetVerticalVelocity(maxFallVelocity);
}

bool States::FallingBase::CheckHasLandedAndLand(States& owner) {
  constexpr float slow = 0.2f;
  FloorUnderFeet floor;
  if (!owner.IsTouchingFloor(OnTheFloor::LockToDistanceFromFloor, floor)) return false;
  MainCharacterMove::Floor& ground = *owner.mainObject.floor;
  ground.OnLand();
  owner.RechargeFloatyBoots();
  if (floor.IsBouncyFlower()) {
    owner.SwitchTo<OnBouncyFlower>(floor, true);
    return true;
  }
  // Bouncy things come before standing, so that she never settles on them first.
  if (floor.sprite && owner.BounceOffTop(*floor.sprite)) return true;
  // A slow drift counts as standing: at 0.1 she stops, unless the player is still dragging the
  // ground, in which case she walks.
  if (std::abs(owner.walkVelocity.x) < slow && !ground.IsDragging()) {
    ground.OnHorizontalCollision();
    owner.walkVelocity.x = 0;
  }
  bool dontShowDust = owner.IsInsidePushingLiquidStream();
  if (owner.walkVelocity.x != 0)
    owner.SwitchTo<OnTheFloorWalking>(floor, dontShowDust);
  else
    owner.SwitchTo<OnTheFloorStandingStill>(floor, dontShowDust);
  return true;
}

bool States::FallingBase::Lands() {
  return !doNotLand.Holds(Machine().Position().x) && CheckHasLandedAndLand(Machine());
}

void States::Falling::begin() {
  Machine().ReturnCameraFromFlowerFlight();
  doNotLand = {};
  bool goesOn = Machine().Was<FallingTurning>() || Machine().Was<AppearingIntoLevelPortalAppearing>();
  goesOn ? GoOnFalling() : Play("falling");
  if (Machine().HasTurnedAround()) SwitchTo<FallingTurning>();
}

void States::Falling::update(float deltaTime) {
  Animator().SetRate(Lerp(10, 26, std::abs(Physics().Velocity().y) * 0.5f));
  FallingBase::update(deltaTime);
  if (!IsCurrent() || Machine().JumpFromMidAirIfNeeded() || Lands() || !Machine().HasTurnedAround()) return;
  // The window is copied after Enter because begin clears it. Otherwise turning around would let
  // her land too early.
  if (auto* turning = Machine().Enter<FallingTurning>()) turning->doNotLand = doNotLand;
}

void States::FallingTurning::begin() {
  doNotLand = {};
  Play("turningFalling");
}

void States::FallingTurning::update(float deltaTime) {
  FallingBase::update(deltaTime);
  if (!IsCurrent() || Machine().JumpFromMidAirIfNeeded() || Lands() || Animator().IsPlaying()) return;
  DoNotLand window = doNotLand;
  if (auto* falling = Machine().Enter<Falling>()) falling->doNotLand = window;
}
