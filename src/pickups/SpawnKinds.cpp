#include "pickups/SpawnKinds.h"

#include <numeric>

#include "kit/ExtensionMethods.h"
#include "kit/SceneMemory.h"

using Pooling::Prefab::None;

namespace {

struct {
  Pooling::Prefab physicsPrefab = None, staticPrefab = None;
} prizeOverride;

const ForgetScene forget([](SceneMemory::Moment moment) {
  if (moment == SceneMemory::Moment::LevelAboutToUnload) SpawnKinds::ClearOverridePrizePrefab();
});

}  // namespace

void SpawnKinds::Describe(Fields& fields) {
  MEMBERS(fields, spawnPrefab, prefabExceptions, randomizePrefabs, prizePrefab, randomPrizes, overridePrizePrefabWith);
}

void SpawnKinds::Begin(int newSeed) {
  seed = newSeed;
  random = prizeRandom = SeededRandom(seed);
  EmptyBag();
}

SpawnKinds SpawnKinds::FromTheStart() const {
  SpawnKinds copy = *this;
  copy.Begin(seed);
  return copy;
}

// The group

Pooling::Prefab SpawnKinds::Draw(int index) {
  if (randomizePrefabs) {
    if (bag.empty()) FillBag();
    auto drawn = bag.begin() + ExtensionMethods::Range(random, 0, static_cast<int>(bag.size()));
    Pooling::Prefab kind = *drawn;
    bag.erase(drawn);
    return kind;
  }
  auto exception = std::find_if(prefabExceptions.begin(), prefabExceptions.end(),
                                [=](const PrefabException& other) { return other.spawnPosition == index; });
  return exception == prefabExceptions.end() ? spawnPrefab : exception->prefab;
}

void SpawnKinds::FillBag() {
  bag = {spawnPrefab};
  for (const PrefabException& exception : prefabExceptions)
    bag.insert(bag.end(), static_cast<size_t>(std::max(0, exception.spawnPosition)), exception.prefab);
}

// The prize

bool SpawnKinds::IsPrizePrefabNotNone() const {
  if (randomPrizes.empty()) return prizePrefab != None;
  return std::any_of(randomPrizes.begin(), randomPrizes.end(),
                     [](const RandomPrize& prize) { return prize.prefab != None && prize.priority > 0; });
}

Pooling::Prefab SpawnKinds::DrawPrize() {
  bool hasPrize = prizePrefab != None || !randomPrizes.empty();
  if (hasPrize && prizeOverride.physicsPrefab != None)
    return overridePrizePrefabWith == OverridePrizePrefabWith::AlwaysStatic ? prizeOverride.staticPrefab
                                                                            : prizeOverride.physicsPrefab;
  if (randomPrizes.empty()) return prizePrefab;
  float sum = std::accumulate(randomPrizes.begin(), randomPrizes.end(), 0.0f,
                              [](float before, const RandomPrize& prize) { return before + prize.priority; });
  float drawn = sum * ExtensionMethods::value(prizeRandom), passed = 0;
  for (const RandomPrize& prize : randomPrizes)
    if ((passed += prize.priority) > drawn) return prize.prefab;
  return None;
}

void SpawnKinds::DropPrize() {
  prizePrefab = None;
  randomPrizes.clear();
}

void SpawnKinds::OverridePrizePrefab(Pooling::Prefab physicsPrefab, Pooling::Prefab staticPrefab) {
  prizeOverride = {physicsPrefab, staticPrefab};
}
