#include "kit/Notices.h"
#include "objects/CrumblingPlatform.h"
#include "objects/FallingLiquidStream.h"
#include "objects/FallingSpike.h"
#include "objects/RisingLiquidStream.h"
#include "objects/SpikeRow.h"
#include "objects/SpikyPillar.h"
#include "objects/SwitchPlatform.h"

void RegisterObjects() {
  using Notices::Spawn, Notices::mainCharacterSpawn;
  Register<CrumblingPlatform>();
  Register<FallingLiquidStream>();
  Register<FallingSpike>();
  Register<RisingLiquidStream>();
  Register<SpikeRow>();
  Register<SpikeRowTrigger>();
  Register<SpikyPillar>();
  Register<SwitchPlatform>();
  mainCharacterSpawn.Add(Spawn::BaseFallingSpike, FallingSpike::OnMainCharacterSpawn);
  mainCharacterSpawn.Add(Spawn::RisingLiquidStream, RisingLiquidStream::OnMainCharacterSpawn);
  mainCharacterSpawn.Add(Spawn::SpikeRow, SpikeRow::OnMainCharacterSpawn);
  mainCharacterSpawn.Add(Spawn::CrumblingPlatform, CrumblingPlatform::OnMainCharacterSpawn);
  mainCharacterSpawn.Add(Spawn::SwitchPlatform, SwitchPlatform::OnMainCharacterSpawn);
  Notices::AddLoopVolume(AmbientLoop::Water, PushingLiquidStream::FindWaterLoopVolume);
}
