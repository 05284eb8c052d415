#include "support/SteppedByHand.h"

#include "heroine/MainCharacterMove.h"

void SteppedByHand::Release(Heroine& heroine, engine::Vector3 place) {
  if (heroine.IsFloorLocked()) heroine.UnlockFloorPosition();
  static_cast<MainCharacterMove&>(heroine).MoveToSpawnPosition(place, true);
}

void SteppedByHand::ReviveHeroine(engine::Vector3 place) {
  MainCharacterMove::Instance()->RespawnTo(place, RespawnTypes::RespawnOnTheFloorStandingStill, true);
}
