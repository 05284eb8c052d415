#pragma once
#include "kit/Platform.h"
#include "kit/Side.h"

class BasePickup;
class TriggerPickup;

/// The zones where she yawns and then faints, back from the ruins. The hub switches them on when that is due.
class FallSequenceTrigger : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, faintTriggerRoot); }

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnStep() override;

 private:
  void OnYawnTriggerPickedUp(BasePickup& zone, Side side);
  void ResetFaintTriggers();
  bool AnyFaintTriggerHasBeenPickedUp() const;

  Ref<TriggerPickup> triggerPickup, faintTriggers[2];
  Ref<Object> invisibleWall, faintTriggerRoot;
  bool hasStartedSequence = false, hasSwitchedToFainting = false;
};
