#include "objects/sky/PropellerPlatform.h"
#include "objects/sky/TempleEntranceRisingDustSpawner.h"

/// All that only the sky has, in `enemies/sky` and `objects/sky`.
void RegisterSky() {
  Register<PropellerPlatform>();
  Register<TempleEntranceRisingDustSpawner>();
}
