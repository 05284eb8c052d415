#include "hub/tale/FallSequenceTrigger.h"

#include "heroine/MainCharacterMove.h"
#include "pickups/TriggerPickup.h"

void FallSequenceTrigger::OnCreate() {
  triggerPickup = object().Get<TriggerPickup>("trigger");
  invisibleWall = object().Child("invisibleWall");
  faintTriggers[0] = faintTriggerRoot->Get<TriggerPickup>("faintTrigger0");
  faintTriggers[1] = faintTriggerRoot->Get<TriggerPickup>("faintTrigger1");
}

void FallSequenceTrigger::OnFirstRun() {
  for (const char* name : {"yawnTrigger0", "yawnTrigger1"})
    if (auto* zone = faintTriggerRoot->Get<TriggerPickup>(name))
      zone->SetOnPickedUpMethod({this, &FallSequenceTrigger::OnYawnTriggerPickedUp});
  faintTriggerRoot->SetActive(false);
}

void FallSequenceTrigger::OnStep() {
  MainCharacterMove* heroine = MainCharacterMove::Instance();
  if (!heroine) return;
  if (!hasStartedSequence && triggerPickup->HasBeenEntered()) {
    hasStartedSequence = true;
    heroine->SwitchToSick();
    invisibleWall->SetActive(false);
    ResetFaintTriggers();
    Vector3 place = faintTriggerRoot->Position();  // as near to her on either side, however fast she came
    faintTriggerRoot->SetPosition({heroine->object().Position().x, place.y, place.z});
    faintTriggerRoot->SetActive(true);
  }
  if (hasStartedSequence && !hasSwitchedToFainting && AnyFaintTriggerHasBeenPickedUp()) {
    hasSwitchedToFainting = true;
    heroine->SwitchToFainting();
  }
}

void FallSequenceTrigger::OnYawnTriggerPickedUp(BasePickup&, Side) {
  MainCharacterMove::Instance()->SwitchToOnTheFloorStandingYawning();
}

void FallSequenceTrigger::ResetFaintTriggers() {
  for (const auto& zone : faintTriggers) zone->Arm();
}

bool FallSequenceTrigger::AnyFaintTriggerHasBeenPickedUp() const {
  return faintTriggers[0]->HasBeenEntered() || faintTriggers[1]->HasBeenEntered();
}
