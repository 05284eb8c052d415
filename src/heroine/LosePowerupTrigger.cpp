#include "heroine/LosePowerupTrigger.h"

#include "heroine/MainCharacterMove.h"
#include "ui/UIChallengeFloor.h"

void LosePowerupTrigger::OnEntered(Side) {
  MainCharacterMove* heroine = MainCharacterMove::Instance();
  if (!heroine || heroine->IsInsideBubble()) return;
  heroine->LosePowerup(true);
  UIChallengeFloor::DestroyPowerup();
  if (alsoLoseChallengeFloorModifiers) UNBUILT();  // spike blocks and bouncy bubbles hide
}
