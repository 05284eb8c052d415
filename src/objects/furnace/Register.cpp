#include "enemies/furnace/FacePlatformShoot.h"
#include "enemies/furnace/FireShots.h"
#include "kit/Notices.h"
#include "objects/furnace/ActivePlatform.h"
#include "objects/furnace/BouncyFireball.h"
#include "objects/furnace/BreakableBlock.h"
#include "objects/furnace/CollapsingLand.h"
#include "objects/furnace/FireBlock.h"
#include "objects/furnace/FireBlockFire.h"
#include "objects/furnace/FireBreathingStatue.h"
#include "objects/furnace/LavaDrop.h"
#include "objects/furnace/LavaSinkingPlatform.h"
#include "objects/furnace/PlatformMovement.h"
#include "objects/furnace/SmashBlock32.h"
#include "objects/furnace/SquashBlockGroup.h"
#include "objects/furnace/SquashBlockSpawner.h"

/// All that only the furnace has, in `enemies/furnace` and `objects/furnace`.
void RegisterFurnace() {
  using Notices::Spawn, Notices::mainCharacterSpawn;
  Register<ActivePlatform>();
  Register<BouncyFireball>();
  Register<BreakableBlock>();
  Register<CollapsingLand>();
  Register<FacePlatformShoot>();
  Register<FireBlock>();
  Register<FireBlockFire>();
  Register<FireBreathingStatue>();
  Register<FireShot>();
  Register<LavaDrop>();
  Register<LavaDropSpawner>();
  Register<LavaSinkingPlatform>();
  Register<PlatformMovement>();
  Register<RoundShot>();
  Register<SmashBlock32>();
  Register<SquashBlock>();
  Register<SquashBlockGroup>({.create = 510});  // after its blocks
  Register<SquashBlockPooled>();
  Register<SquashBlockSpawner>();
  mainCharacterSpawn.Add(Spawn::SmashBlock32, &SmashBlock32::BeginAnew);
  mainCharacterSpawn.Add(Spawn::FireBlock, &FireBlock::BeginAnew);
  mainCharacterSpawn.Add(Spawn::LavaSinkingPlatform, &LavaSinkingPlatform::BeginAnew);
  mainCharacterSpawn.Add(Spawn::BreakableBlock, &BreakableBlock::BeginAnew);
  mainCharacterSpawn.Add(Spawn::ActivePlatform, &ActivePlatform::BeginAnew);
  mainCharacterSpawn.Add(Spawn::SquashBlock, &SquashMover::BeginAnew);  // groups, too
  Notices::AddLoopVolume(AmbientLoop::FireBlock, &FireBlock::FindFireLoopVolume);
  Notices::AddLoopVolume(AmbientLoop::FireBlockMoving, &FireBlock::FindMovingOnTiletrackLoopVolume);
  Notices::AddLoopVolume(AmbientLoop::LavaSinkingPlatform, &LavaSinkingPlatform::FindAutomaticMovementLoopVolume);
  Notices::AddLoopVolume(AmbientLoop::SlipperySquashBlock, &SquashBlock::FindSlipperyLoopVolume);
}
