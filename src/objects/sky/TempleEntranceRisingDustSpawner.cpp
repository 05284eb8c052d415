#include "objects/sky/TempleEntranceRisingDustSpawner.h"

#include "effects/FxSprite.h"
#include "engine/maths/Random.h"
#include "kit/GameTime.h"

using engine::Random::Range;

void TempleEntranceRisingDustSpawner::OnStep() {
  if (!isSpawning || GameTime::time < nextSpawnDustTime) return;
  nextSpawnDustTime = GameTime::time + Range(0.1f, 1.25f);
  SpawnDust(2);
}

void TempleEntranceRisingDustSpawner::SpawnDust(int maxCount) const {
  for (int count = Range(1, maxCount); count > 0; --count)
    FxSprite::Spawn(object().Position() + Vector3(engine::Random::InDisc(), 0), FxSprite::Clips::TempleRisingDust0,
                    {.movingRight = Range(0, 2) == 0, .order = sortingLayer, .fpsMultiplier = Range(0.8f, 1.2f)});
}
