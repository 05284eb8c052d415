#include "heroine/LosePowerupTrigger.h"

#include "challenges/hazards/BouncyBubble.h"
#include "challenges/hazards/SpikeBlock.h"
#include "heroine/MainCharacterMove.h"
#include "ui/play/UIChallengeFloor.h"

void LosePowerupTrigger::OnEntered(Side) {
  MainCharacterMove* heroine = MainCharacterMove::Instance();
  if (!heroine || heroine->IsInsideBubble()) return;
  heroine->LosePowerup(true);
  UIChallengeFloor::DestroyPowerup();
  if (!alsoLoseChallengeFloorModifiers) return;
  SpikeBlock::Hide();
  BouncyBubble::Hide();
}
