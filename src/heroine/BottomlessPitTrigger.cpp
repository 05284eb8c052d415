/*
 * Calls HitBottomlessPit on the heroine when the pickup zone on the same object is entered. Pits
 * join a static list on creation, through which OnMainCharacterSpawn resets the zones of those
 * that still exist.
 */
#include "heroine/BottomlessPitTrigger.h"

#include "heroine/MainCharacterMove.h"

std::vector<Ref<BottomlessPitTrigger>> BottomlessPitTrigger::instances;

void BottomlessPitTrigger::OnCreate() {
  instances.push_back(this);
  triggerPickup = &object().Require<TriggerPickup>();
}

void BottomlessPitTrigger::OnFirstRun() {
  triggerPickup->SetOnPickedUpMethod({this, &BottomlessPitTrigger::OnEntered});
}

void BottomlessPitTrigger::OnEntered(BasePickup&, Side) {
  if (MainCharacterMove* heroine = MainCharacterMove::Instance()) heroine->HitBottomlessPit();
}

void BottomlessPitTrigger::OnMainCharacterSpawn() {
  for (const auto& pit : instances)
    if (pit) pit->triggerPickup->ResetHasBeenPickedUp();
}
