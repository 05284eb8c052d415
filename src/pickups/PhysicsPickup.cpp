#include "pickups/PhysicsPickup.h"

#include "audio/AudioPlayer.h"
#include "kit/GameTime.h"

void PhysicsPickup::OnCreate() {
  body = &object().Require<PhysicsSprite>();
  body->clearActionsOnReset = false;
  AnimatedPickup::OnCreate();
}

void PhysicsPickup::Reset() {
  AnimatedPickup::Reset();
  isSquashed = false;
}

void PhysicsPickup::Pickedup(Side pickupSide, bool pickedUpInstantaneously) {
  AnimatedPickup::Pickedup(pickupSide, pickedUpInstantaneously);
  body->Freeze();
}

void PhysicsPickup::Disappear() {
  AnimatedPickup::Disappear();
  body->Freeze();
  if (body->IsInsideVisibleArea()) AudioPlayer::pickupDisappear.Play();
}

void PhysicsPickup::OnLateStep() {
  AnimatedPickup::OnLateStep();
  if (!object().IsActive()) return;
  if (body->IsSquashed() && !isSquashed && !HasBeenPickedUp()) Squash();
  if (isSquashed && !animator->IsPlaying() && FinishedParticles()) DespawnOrDestroy();
}

void PhysicsPickup::Squash() {
  isSquashed = true;
  animator->PlayFrom("squash");
  if (body->IsInsideVisibleArea()) AudioPlayer::pickupSquash.Play();
  body->Freeze();
  Rest();
}

// Kept and let out

void PhysicsPickup::OnKept(Keeps keep) {
  if (keep == Keeps::Chest) body->ResetCollisionBoundsAfterMoving();
  if (!body->Body().IsFrozen()) body->Freeze();
}

void PhysicsPickup::OnReleased(Keeps keep) {
  struct Launch {
    float slowestX, fastestX, slowestY, fastestY;
    Vector2 factor;
  };
  static constexpr Launch launches[] = {{0.25f, 0.31f, 0.2f, 0.6f, {2.2f, 5}},
                                        {0.15f, 0.25f, 1.15f, 1.38f, {1, 3}},
                                        {0.25f, 0.31f, 1.15f, 1.38f, {1, 1}}};
  const Launch& launch = launches[static_cast<size_t>(keep)];
  body->Defreeze();
  float x = Random::Range(launch.slowestX, launch.fastestX) * (Random::Value() > 0.5f ? 0.6f : -0.6f);
  float y = Random::Range(launch.slowestY, launch.fastestY) * 0.6f;
  body->Body().velocity = Vector3(Vector2(x, y) * launch.factor, 0);
  if (keep == Keeps::Ground) body->isCollisionSoundEnabled = false;
}

void PhysicsPickup::AttractTowardsMainCharacter(Vector3 way, float distance, float attractForce) {
  constexpr float acceleration = 16;
  body->Body().AddForce(way / distance * GameTime::deltaTime * acceleration * attractForce);
}
