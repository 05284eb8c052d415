#include "kit/Notices.h"
#include "pickups/BuriedPickupSensor.h"
#include "pickups/FallingSpawner.h"
#include "pickups/Hoop.h"
#include "pickups/OysterBubbles.h"
#include "pickups/PearlPile.h"
#include "pickups/PickupSecretParticles.h"
#include "pickups/PickupSnakeTrailDot.h"
#include "pickups/Pile.h"
#include "pickups/Redcoin.h"
#include "pickups/Spawner.h"
#include "pickups/TriggerPickup.h"

void RegisterPickups() {
  constexpr engine::Order spawners{.create = 220}, pickups{.create = 230};  // a pickup switches its spawner off
  Register<Spawner>(spawners);
  Register<TriggeredSpawner>(spawners);
  Register<TriggerPickup>(pickups);
  Register<PhysicsPickup>(pickups);
  Register<StaticPickup>(pickups);
  Register<RedcoinPhysicsPickup>(pickups);
  Register<RedcoinStaticPickup>(pickups);
  Register<BuriedPickupSensor>();
  Register<FallingSpawner>();
  Register<Hoop>(pickups);
  Register<OysterBubbles>();
  Register<OysterChestBubblesBurst>();
  Register<PearlPile>();
  Register<Pile>();
  Register<PickupSecretParticles>();
  Register<PickupSnakeTrailDot>();
  Notices::AddLoopVolume(AmbientLoop::FreeFlyingPickup, &PhysicsPickup::FindFreeFlyingVolume);
  Notices::AddLoopVolume(AmbientLoop::Secret, &PickupSecretParticles::FindVolume);
  Notices::mainCharacterSpawn.Add(Notices::Spawn::TriggerPickup, &TriggerPickup::BeginAnew);
  Notices::mainCharacterSpawn.Add(Notices::Spawn::BaseSpawner, SpawnKinds::ClearOverridePrizePrefab);
  Notices::mainCharacterSpawn.Add(Notices::Spawn::BaseSpawner, &BaseSpawner::OnMainCharacterSpawn);
  Notices::mainCharacterDie.Add(Notices::Death::Hoop, &Hoop::BeginAnew);
}
