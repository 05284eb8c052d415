#pragma once
#include "collision/PhysicsSprite.h"
#include "pickups/AnimatedPickup.h"

/// A collectable with a body: it falls, rebounds and slides.
class PhysicsPickup : public AnimatedPickup {
 public:
  bool CanBePickedUp() const override { return AnimatedPickup::CanBePickedUp() && !isSquashed; }
  void Pickedup(Side pickupSide, bool pickedUpInstantaneously) override;
  void Disappear() override;
  void Reset() override;

 protected:
  void OnCreate() override;
  void OnLateStep() override;
  void AttractTowardsMainCharacter(Vector3 way, float distance, float attractForce) override;

  bool IsAutoJumpEnabled() const override { return body->IsAutoJumpEnabled(); }
  bool UsePickupDeathAnimationClip() const override { return body->IsRisingOrFinishedRising(); }
  void OnKept(Keeps keep) override;
  void OnReleased(Keeps keep) override;
  void OnExitedFloorLine() override { body->isCollisionSoundEnabled = true; }

 private:
  void Squash();

  Ref<PhysicsSprite> body;
  bool isSquashed = false;
};
