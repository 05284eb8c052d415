#include "kit/Notices.h"
#include "pickups/TriggerPickup.h"

void RegisterPickups() {
  Register<TriggerPickup>({.create = 230});
  Notices::mainCharacterSpawn.Add(Notices::Spawn::TriggerPickup, TriggerPickup::OnMainCharacterSpawn);
}
