#include "kit/Notices.h"
#include "objects/FallingLiquidStream.h"
#include "objects/RisingLiquidStream.h"
#include "objects/SwitchPlatform.h"

void RegisterObjects() {
  Register<FallingLiquidStream>();
  Register<RisingLiquidStream>();
  Register<SwitchPlatform>();
  Notices::levelAboutToUnload.Add(11, PushingLiquidStream::ClearInstances);
  Notices::clearInstances.Add(10, PushingLiquidStream::ClearInstances);
  Notices::mainCharacterSpawn.Add(6, [](bool) { RisingLiquidStream::OnMainCharacterSpawn(); });
  Notices::mainCharacterSpawn.Add(35, [](bool) { SwitchPlatform::OnMainCharacterSpawn(); });
  Notices::AddLoopVolume(AmbientLoop::Water, PushingLiquidStream::FindWaterLoopVolume);
}
