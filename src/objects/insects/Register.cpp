#include "enemies/insects/Beetle.h"
#include "enemies/insects/BouncyFlower.h"
#include "enemies/insects/ButterflySpawner.h"
#include "enemies/insects/Dragonfly.h"
#include "enemies/insects/SpikyTurny.h"
#include "enemies/insects/SpikyTurnyCocoon.h"
#include "kit/Notices.h"
#include "objects/insects/SpikeRowAutoscroll.h"

/// All that only the insects have, in `enemies/insects` and `objects/insects`.
void RegisterInsects() {
  Register<Beetle>();
  Register<BeetleDungBall>();
  Register<BouncyFlower>();
  Register<BouncyRock>();
  Register<ButterflySpawner>();
  Register<Dragonfly>();
  Register<SpikeRowAutoscroll>({.late = 600});  // when the camera stands
  Register<SpikeRowAutoscrollSettings>();
  Register<SpikyTurny>();
  Register<SpikyTurnyCocoon>();
  Notices::mainCharacterSpawn.Add(Notices::Spawn::SpikeRowAutoscroll, &SpikeRowAutoscroll::BeginAnew);
  Notices::checkpointUsed.Add(Notices::Checkpoint::SpikeRowAutoscroll, &SpikeRowAutoscroll::Save);
  Notices::AddLoopVolume(AmbientLoop::ButterflySpawner, &ButterflySpawner::FindFlyingVolume);
  Notices::AddLoopVolume(AmbientLoop::SpikyTurnySpin, &SpikyTurny::FindSpinAttackLoopVolume);
}
