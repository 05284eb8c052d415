#include "enemies/Bee.h"
#include "enemies/InsectNest.h"
#include "kit/Notices.h"

void RegisterEnemies() {
  Register<BaseEnemyDummySprite>();
  Register<Bee>();
  Register<BeeShot>();
  Register<InsectNest>();
  Notices::mainCharacterSpawn.Add(Notices::Spawn::BaseEnemy, BaseEnemy::MainCharacterSpawn);
  Notices::mainCharacterSpawn.Add(Notices::Spawn::BaseEnemyPostSpawn, BaseEnemy::MainCharacterPostSpawn);
  Notices::mainCharacterDie.Add(Notices::Death::BaseEnemy, BaseEnemy::MainCharacterDie);
  Notices::AddLoopVolume(AmbientLoop::Bee, Bee::FindFlyingLoopVolume);
}
