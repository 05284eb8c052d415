#include "kit/Notices.h"
#include "pickups/TriggerPickup.h"

void RegisterPickups() {
  Register<TriggerPickup>({.create = 230});
  Notices::levelAboutToUnload.Add(41, TriggerPickup::ClearInstances);
  Notices::clearInstances.Add(32, TriggerPickup::ClearInstances);
  Notices::mainCharacterSpawn.Add(23, [](bool) { TriggerPickup::OnMainCharacterSpawn(); });
}
