#pragma once
#include "collision/ZoneBehaviour.h"
#include "kit/Platform.h"
#include "pickups/BasePickup.h"

/// An invisible zone that fires once when the heroine enters it, until it is armed again. What happens there is
/// usually a `ZoneBehaviour` on the same object. Level objects that own a zone use it as their event:
/// `SetOnPickedUpMethod`, then `Arm` to let it fire again. Every spawn forgets the methods: objects from a pool ask
/// `HasBeenEntered` instead.
class TriggerPickup : public BasePickup, public engine::Unseen {
 public:
  void Mark(engine::Marks& marks) const override;
  Box Bounds() const override { return sprite->Bounds(); }
  void Pickedup(Side pickupSide, bool pickedUpInstantaneously) override;
  void Reset() override;

  bool HasBeenEntered() const { return HasBeenPickedUp(); }  // since it was armed
  void Arm() { ResetHasBeenPickedUp(); }

  void SetOnExitMethod(PickedUpMethod method);
  /// `side` is the direction of the move that took her out.
  void MainCharacterLeftFromSide(Side side);
  void TriggerIfOverlapping();

  /// For owners that don't use their zone.
  void SwitchOff();

  void BeginAnew();  // it fires if she stands in it

 protected:
  void OnCreate() override;
  void OnLateStep() override;

 private:
  void ArmBehaviours(ZoneBehaviour::Arming least);

  Ref<Sprite> sprite;
  PickedUpMethod onExitMethod;
};
