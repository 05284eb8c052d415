#include "enemies/BaseEnemy.h"
#include "enemies/Bee.h"
#include "enemies/ClayheadSeries.h"
#include "enemies/InsectNest.h"
#include "enemies/Lizard.h"
#include "enemies/SmallSpikes.h"
#include "enemies/SpikyBlockOnTiletrack.h"
#include "enemies/StoneFaceShoot.h"
#include "enemies/ThornyBlock.h"
#include "enemies/Vase.h"
#include "kit/Notices.h"

void RegisterEnemies() {
  Register<BaseEnemyDummySprite>();
  Register<Bee>();
  Register<BeeShot>();
  Register<InsectNest>();
  Register<Lizard>();
  Register<Vase>();
  Register<Clayhead>();
  Register<ClayheadSeries>();
  Register<StoneFaceShoot>();
  Register<DiscShotNoPhysics>();
  Register<DiscShotPhysics>();
  Register<DiscShotTrail>();
  Register<SmallSpikes>();
  Register<SmallSpikesTrigger>();
  Register<SpikyBlockOnTiletrack>();
  Register<ThornyBlock>();
  Notices::mainCharacterSpawn.Add(Notices::Spawn::Lizard, &Lizard::BeginAnew);
  Notices::mainCharacterSpawn.Add(Notices::Spawn::BaseEnemy, &BaseEnemy::OnMainCharacterSpawn);
  Notices::mainCharacterSpawn.Add(Notices::Spawn::BaseEnemyPostSpawn, &BaseEnemy::OnMainCharacterPostSpawn);
  Notices::mainCharacterSpawn.Add(Notices::Spawn::ClayheadSeries, &ClayheadSeries::BeginAnew);
  Notices::mainCharacterSpawn.Add(Notices::Spawn::StoneFaceShoot, &StoneFaceShoot::BeginAnew);
  Notices::mainCharacterDie.Add(Notices::Death::BaseEnemy, &BaseEnemy::OnMainCharacterDie);
  Notices::AddLoopVolume(AmbientLoop::Bee, &Bee::FindFlyingVolume);
  Notices::AddLoopVolume(AmbientLoop::SpikyBlock, &SpikyBlockOnTiletrack::FindMovingVolume);
}
