#pragma once
#include "collision/Sprite.h"
#include "objects/Elevator.h"
#include "ui/pages/TakenScreen.h"

class TriggerPickup;

/// Wakes the lift to the endless floors, which stands still until the first stage is done. She sees that once.
class ElevatorToEndlessPowerUpTrigger : public Component {
 public:
  struct States;

  void Describe(Fields& fields) override { MEMBERS(fields, elevator); }

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnLateStep() override;

 private:
  Ref<Elevator> elevator;
  Ref<TriggerPickup> triggerPickup;
  Ref<Sprite> invisibleWallSprite;  // she can't run past
  Hidden<States> states;
};
