#include "kit/Notices.h"
#include "objects/FallingLiquidStream.h"
#include "objects/RisingLiquidStream.h"
#include "objects/SwitchPlatform.h"

void RegisterObjects() {
  using Notices::Spawn, Notices::mainCharacterSpawn;
  Register<FallingLiquidStream>();
  Register<RisingLiquidStream>();
  Register<SwitchPlatform>();
  mainCharacterSpawn.Add(Spawn::RisingLiquidStream, RisingLiquidStream::OnMainCharacterSpawn);
  mainCharacterSpawn.Add(Spawn::SwitchPlatform, SwitchPlatform::OnMainCharacterSpawn);
  Notices::AddLoopVolume(AmbientLoop::Water, PushingLiquidStream::FindWaterLoopVolume);
}
