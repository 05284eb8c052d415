#include "heroine/states/StunStates.h"

#include "camera/Bump.h"
#include "collision/PhysicsSprite.h"
#include "enemies/BaseEnemy.h"
#include "heroine/states/BounceStates.h"

using States = MainCharacterMove::States;

// The whole floor shakes.
void States::Stun() {
  if (IsDyingOrAppearing() || Is<FallingStunned>()) return;
  mainObject.characterPhysics->SetVelocity({});
  if (Bump* bump = Bump::OfMainCamera()) bump->AddBump(0, 0.5f);
  BaseEnemy::FloorBumped();
  PhysicsSprite::FloorBumped();
  if (Is<OnTheFloorStunned>())
    SwitchTo<OnTheFloorStunned>();
  else if (IsIn(Families::OnTheFloor))
    SwitchOnFloor<OnTheFloorStunned>();
  else
    SwitchTo<FallingStunned>();
}

void States::OnTheFloorStunned::begin() {
  OnTheFloor::begin();
  Play("stunnedFloor");
  if (!Ground().IsLockedPosition()) Ground().LockPosition();
}

void States::OnTheFloorStunned::OnFloor(float) {
  constexpr float stunTime = 0.5f;
  if (Passed() > stunTime) Machine().SwitchOnFloor<OnTheFloorStandingStill>();
}

void States::FallingStunned::begin() {
  Ground().LockPosition();
  Play("stunnedFalling");
  Machine().ShowDustSprite(DustAnimations::BumpHead);
}

void States::FallingStunned::update(float deltaTime) {
  FallingBase::update(deltaTime);
  FloorUnderFeet floor;
  if (!Machine().IsTouchingFloor(OnTheFloor::LockToDistanceFromFloor, floor)) return;
  if (floor.IsBouncyFlower())
    SwitchTo<OnBouncyFlower>(floor, false);
  else
    SwitchTo<OnTheFloorStunned>(floor, false);
}

// Knocked back

// Away from a wall that she would be knocked against.
Vector3 States::FindKnockDirection(float knockBackAmount) const {
  bool right = IsTouchingWall(Side::Right), left = IsTouchingWall(Side::Left);
  if (right && left) return {};
  bool isAgainstWall = knockBackAmount < 0 ? left : right;
  return {isAgainstWall ? -knockBackAmount : knockBackAmount, 0, 0};
}

void States::KnockingBack::Initialize(Vector3 newMoveDirection) {
  constexpr float reach = 0.2f;
  moveDirection = newMoveDirection;
  bool isHitInFront = (moveDirection.x < 0) == She().IsLookingRight();
  Play(isHitInFront ? "hitForward" : "hitBack");
  Ground().LockPosition();
  FloorUnderFeet floor;
  if (moveDirection.x == 0 || !Machine().IsTouchingFloor(reach, floor)) return;
  Machine().walkVelocity.x = moveDirection.x;  // the dust flies that way
  Machine().ShowDustSprite(DustAnimations::KnockingBack);
}

void States::KnockingBack::update(float) {
  if (Animator().IsPlaying()) {
    float speed = 0.7f * She().curves.knockingBackCurve.At(Animator().Share());
    return Physics().SetVelocity(moveDirection * speed);
  }
  Physics().Clear();
  Machine().walkVelocity = {};
  if (!FallingBase::CheckHasLandedAndLand(Machine())) Machine().SwitchToFalling();
}
