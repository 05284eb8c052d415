#include "kit/Notices.h"
#include "pickups/BuriedPickupSensor.h"
#include "pickups/OysterBubbles.h"
#include "pickups/Redcoin.h"
#include "pickups/TriggerPickup.h"

void RegisterPickups() {
  constexpr engine::Order pickups{.create = 230};
  Register<TriggerPickup>(pickups);
  Register<PhysicsPickup>(pickups);
  Register<StaticPickup>(pickups);
  Register<RedcoinPhysicsPickup>(pickups);
  Register<RedcoinStaticPickup>(pickups);
  Register<BuriedPickupSensor>();
  Register<OysterBubbles>();
  Register<OysterChestBubblesBurst>();
  Notices::AddLoopVolume(AmbientLoop::FreeFlyingPickup, PhysicsPickup::FindFreeFlyingLoopVolume);
  Notices::mainCharacterSpawn.Add(Notices::Spawn::TriggerPickup, TriggerPickup::OnMainCharacterSpawn);
}
