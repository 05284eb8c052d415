#include "enemies/BaseEnemy.h"
#include "enemies/SmallSpikes.h"
#include "enemies/SpikyBlockOnTiletrack.h"
#include "kit/Notices.h"

void RegisterEnemies() {
  Register<BaseEnemyDummySprite>();
  Register<SmallSpikes>();
  Register<SmallSpikesTrigger>();
  Register<SpikyBlockOnTiletrack>();
  Notices::mainCharacterSpawn.Add(Notices::Spawn::BaseEnemy, BaseEnemy::MainCharacterSpawn);
  Notices::mainCharacterSpawn.Add(Notices::Spawn::BaseEnemyPostSpawn, BaseEnemy::MainCharacterPostSpawn);
  Notices::mainCharacterDie.Add(Notices::Death::BaseEnemy, BaseEnemy::MainCharacterDie);
}
