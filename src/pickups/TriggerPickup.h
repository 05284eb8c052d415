#pragma once
#include "kit/Instances.h"
#include "pickups/BasePickup.h"

/// An invisible zone that fires once when the heroine enters it, until it is armed again. Level objects use it as
/// their event: `SetOnPickedUpMethod`, then `ResetHasBeenPickedUp` to let it fire again. Every spawn forgets the
/// methods: what comes from a pool asks `HasBeenPickedUp` instead.
class TriggerPickup : public BasePickup {
 public:
  Box Bounds() const override { return sprite->Bounds(); }
  void Reset() override;

  void SetOnExitMethod(PickedUpMethod method);
  /// `side` is the direction of the move that took her out.
  void MainCharacterLeftFromSide(Side side) { onExitMethod(*this, side); }
  void TriggerIfOverlapping();

  static void OnMainCharacterSpawn();  // every zone that she stands in fires
  static void ClearInstances() { instances.Clear(); }

 protected:
  void OnCreate() override;

 private:
  static Instances<TriggerPickup> instances;
  Ref<Sprite> sprite;
  PickedUpMethod onExitMethod;
};
