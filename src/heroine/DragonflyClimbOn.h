#pragma once
#include "pickups/TriggerPickup.h"

/// A dragonfly that waits in the trigger zone of its child "trigger": the heroine climbs on, or gets off. It does so
/// once, and waits for her again only if she loses it by dying.
class DragonflyClimbOn : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, climbOn); }

 protected:
  void OnCreate() override { appearTrigger = &object().Child("trigger")->Require<TriggerPickup>(); }
  void OnStep() override;

 private:
  void Wait(bool waits);

  Ref<TriggerPickup> appearTrigger;
  bool climbOn = true;
  bool hasBeenPickedUp = false;
};
