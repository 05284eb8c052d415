#include "heroine/DragonflyClimbOn.h"

#include "heroine/MainCharacterMove.h"

void DragonflyClimbOn::OnStep() {
  MainCharacterMove* heroine = MainCharacterMove::Instance();
  if (hasBeenPickedUp || !heroine || !appearTrigger->HasBeenEntered()) return;
  hasBeenPickedUp = true;
  if (Object* sprite = object().Child("sprite")) sprite->SetActive(false);
  climbOn ? heroine->ClimbOnDragonfly() : heroine->ClimbOffDragonfly();
  appearTrigger->object().SetActive(false);
}
