#include "heroine/LosePowerupTrigger.h"

#include "heroine/MainCharacterMove.h"

void LosePowerupTrigger::OnFirstRun() {
  object().Require<TriggerPickup>().SetOnPickedUpMethod({this, &LosePowerupTrigger::OnEntered});
}

void LosePowerupTrigger::OnEntered(BasePickup&, Side) {
  MainCharacterMove* heroine = MainCharacterMove::Instance();
  if (!heroine || heroine->IsInsideBubble()) return;
  heroine->LosePowerup(true);
  if (alsoLoseChallengeFloorModifiers) UNBUILT();  // spike blocks and bouncy bubbles hide
}
