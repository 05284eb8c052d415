#include "pickups/Pile.h"

#include "effects/FxSprite.h"
#include "engine/maths/Random.h"

Routine Pile::Sparkle() const {
  constexpr float shortest = 0.3f, longest = 8;  // seconds
  constexpr int firstSpark = static_cast<int>(FxSprite::Clips::PickupUndergroundSpark1), sparks = 4, overHeap = 21;
  namespace Random = engine::Random;
  while (true) {
    co_yield engine::Seconds(Random::Range(shortest, longest));
    Vector3 place = object().Position() + Vector3(0, heightOffset, 0) + Vector3(Random::InDisc() * sparkSpawnRadius, 0);
    FxSprite::Spawn(
        place, static_cast<FxSprite::Clips>(firstSpark + Random::Range(0, sparks)),
        {.movingRight = Random::Value() > 0.5f, .order = overHeap, .fpsMultiplier = Random::Range(0.7f, 1.2f)});
  }
}
