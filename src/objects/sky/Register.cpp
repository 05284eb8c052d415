#include "enemies/sky/BouncyBlock.h"
#include "enemies/sky/BouncyBlockSlot.h"
#include "enemies/sky/MedusaHead.h"
#include "kit/Notices.h"
#include "objects/sky/PropellerPlatform.h"
#include "objects/sky/RainyCloudBody.h"
#include "objects/sky/RainyCloudThunder.h"
#include "objects/sky/Rotoball.h"
#include "objects/sky/TempleEntrance.h"
#include "objects/sky/TempleEntrancePropeller.h"
#include "objects/sky/TempleEntranceRisingDustSpawner.h"

/// All that only the sky has, in `enemies/sky` and `objects/sky`.
void RegisterSky() {
  using Notices::Spawn, Notices::mainCharacterSpawn;
  Register<BouncyBlock>();
  Register<BouncyBlockSlot>();
  Register<MedusaHead>();
  Register<PropellerPlatform>();
  Register<RainyCloudBody>();
  Register<RainyCloudThunder>();
  Register<Rotoball>();
  Register<TempleEntrance>();
  Register<TempleEntrancePropeller>();
  Register<TempleEntranceRisingDustSpawner>();
  mainCharacterSpawn.Add(Spawn::Rotoball, &Rotoball::BeginAnew);
  mainCharacterSpawn.Add(Spawn::PropellerPlatform, &PropellerPlatform::BeginAnew);
  mainCharacterSpawn.Add(Spawn::BouncyBlockSlot, &BouncyBlockSlot::BeginAnew);
  Notices::checkpointUsed.Add(Notices::Checkpoint::Rotoball, &Rotoball::Save);
  Notices::AddLoopVolume(AmbientLoop::PropellerPlatform, &PropellerPlatform::FindLoopVolume);
}
