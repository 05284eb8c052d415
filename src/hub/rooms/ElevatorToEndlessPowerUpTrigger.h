#pragma once
#include "collision/Sprite.h"
#include "objects/Elevator.h"
#include "ui/pages/TakenScreen.h"

class TriggerPickup;

/// The lift to the endless floors stands still until the first stage is done. Then she sees once how it wakes.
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
