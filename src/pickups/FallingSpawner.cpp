#include "pickups/FallingSpawner.h"

#include "heroine/Heroine.h"
#include "kit/GameTime.h"
#include "pickups/PickupRelease.h"

namespace {

// Draws one of these pickups, but never the same one twice in a row.
constexpr struct {
  Pooling::Prefab prefab;
  int count;
} prefabs[] = {{Pooling::Prefab::PearlPhysics, 34},
               {Pooling::Prefab::PearlRedPhysics, 5},
               {Pooling::Prefab::PearlBluePhysics, 12},
               {Pooling::Prefab::DiamondPhysics, 3}};
constexpr int prefabCount = 54;

Pooling::Prefab PrefabAt(int index) {
  const auto* kind = prefabs;
  while (index >= kind->count) index -= kind++->count;
  return kind->prefab;
}

}  // namespace

void FallingSpawner::OnCreate() {
  ZoneBehaviour::OnCreate();
  iPrefab = Random::Range(0, prefabCount);
}

void FallingSpawner::OnStep() {
  if (isFalling && GameTime::time > nextSpawnTime && Heroine::Instance()) Drop();
}

void FallingSpawner::Drop() {
  constexpr float below = 10, shortestPause = 0.1f, longestPause = 0.4f, shortestLife = 1.2f, longestLife = 3;
  Vector3 place{Random::Range(xStartSpawn, xEndSpawn), Heroine::Instance()->object().Position().y - below, 0};
  PickupRelease::Spawn(PrefabAt(iPrefab), place,
                       {.lifeTime = Random::Range(shortestLife, longestLife),
                        .collideAgainst = PickupRelease::CollideAgainstOptions::Nothing,
                        .notifyWhenMoved = PickupRelease::NotifyWhenMovedOptions::None});
  iPrefab = (iPrefab + Random::Range(1, prefabCount)) % prefabCount;
  nextSpawnTime = GameTime::time + Random::Range(shortestPause, longestPause);
}
