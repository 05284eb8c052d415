#include "kit/Notices.h"
#include "pickups/PhysicsPickup.h"
#include "pickups/StaticPickup.h"
#include "pickups/TriggerPickup.h"

void RegisterPickups() {
  constexpr engine::Order pickups{.create = 230};
  Register<TriggerPickup>(pickups);
  Register<PhysicsPickup>(pickups);
  Register<StaticPickup>(pickups);
  Notices::AddLoopVolume(AmbientLoop::FreeFlyingPickup, PhysicsPickup::FindFreeFlyingLoopVolume);
  Notices::mainCharacterSpawn.Add(Notices::Spawn::TriggerPickup, TriggerPickup::OnMainCharacterSpawn);
}
