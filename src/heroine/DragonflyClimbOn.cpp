#include "heroine/DragonflyClimbOn.h"

#include "heroine/MainCharacterMove.h"

void DragonflyClimbOn::OnStep() {
  MainCharacterMove* heroine = MainCharacterMove::Instance();
  if (!heroine) return;
  // If she dies before the first checkpoint, she begins anew on foot.
  if (hasBeenPickedUp && climbOn && heroine->IsDyingOrAppearing() && !heroine->IsFlyingBehaviour()) {
    Wait(true);
    appearTrigger->Arm();
  }
  if (hasBeenPickedUp || !appearTrigger->HasBeenEntered()) return;
  if (!climbOn && !heroine->IsFlyingBehaviour()) return appearTrigger->Arm();  // she came on foot
  Wait(false);
  climbOn ? heroine->ClimbOnDragonfly() : heroine->ClimbOffDragonfly();
}

void DragonflyClimbOn::Wait(bool waits) {
  hasBeenPickedUp = !waits;
  if (Object* sprite = object().Child("sprite")) sprite->SetActive(waits);
  appearTrigger->object().SetActive(waits);
}
