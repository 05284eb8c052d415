#include "kit/Notices.h"
#include "objects/CrumblingPlatform.h"
#include "objects/Elevator.h"
#include "objects/FallingLiquidStream.h"
#include "objects/FallingSpike.h"
#include "objects/FallingWall.h"
#include "objects/RisingLiquidStream.h"
#include "objects/SpikeRow.h"
#include "objects/SpikyPillar.h"
#include "objects/SwitchPlatform.h"

void RegisterObjects() {
  using Notices::Spawn, Notices::mainCharacterSpawn;
  constexpr engine::Order buttons{.create = 400};  // before their owners
  Register<CrumblingPlatform>();
  Register<Elevator>();
  Register<ElevatorButton>(buttons);
  Register<FallingLiquidStream>();
  Register<FallingSpike>();
  Register<FallingWall>();
  Register<GreyFloorButton1_0>(buttons);
  Register<RisingLiquidStream>();
  Register<SpikeRow>();
  Register<SpikeRowTrigger>();
  Register<SpikyPillar>();
  Register<SwitchPlatform>();
  mainCharacterSpawn.Add(Spawn::BaseFallingSpike, &FallingSpike::BeginAnew);
  mainCharacterSpawn.Add(Spawn::RisingLiquidStream, &RisingLiquidStream::BeginAnew);
  mainCharacterSpawn.Add(Spawn::SpikeRow, &SpikeRow::BeginAnew);
  mainCharacterSpawn.Add(Spawn::Elevator, &Elevator::BeginAnew);
  mainCharacterSpawn.Add(Spawn::BaseFloorButton, &BaseFloorButton::BeginAnew);
  mainCharacterSpawn.Add(Spawn::FallingWall, &FallingWall::BeginAnew);
  mainCharacterSpawn.Add(Spawn::CrumblingPlatform, &CrumblingPlatform::BeginAnew);
  mainCharacterSpawn.Add(Spawn::SwitchPlatform, &SwitchPlatform::BeginAnew);
  Notices::AddLoopVolume(AmbientLoop::Water, &PushingLiquidStream::FindProximityVolume);
  Notices::AddLoopVolume(AmbientLoop::Elevator, &Elevator::FindMovingVolume);
}
