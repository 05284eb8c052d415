#include "enemies/BaseEnemy.h"
#include "kit/Notices.h"

void RegisterEnemies() {
  Register<BaseEnemyDummySprite>();
  Notices::mainCharacterSpawn.Add(Notices::Spawn::BaseEnemy, BaseEnemy::MainCharacterSpawn);
  Notices::mainCharacterSpawn.Add(Notices::Spawn::BaseEnemyPostSpawn, BaseEnemy::MainCharacterPostSpawn);
  Notices::mainCharacterDie.Add(Notices::Death::BaseEnemy, BaseEnemy::MainCharacterDie);
}
