#pragma once
#include "kit/Pooling.h"
#include "kit/SeededRandom.h"

/// The kinds of pickups in a spawner's group, and of its prize. Both are drawn from its own seed, so a copy can tell
/// what will come.
class SpawnKinds {
 public:
  struct PrefabException {
    int spawnPosition = 0;  // which one of the group; in a bag: how many
    Pooling::Prefab prefab = Pooling::Prefab::None;
    void Describe(Fields& fields) { MEMBERS(fields, spawnPosition, prefab); }
  };
  struct RandomPrize {
    float priority = 1;  // as likely as its share of all
    Pooling::Prefab prefab = Pooling::Prefab::None;
    void Describe(Fields& fields) { MEMBERS(fields, priority, prefab); }
  };
  enum class OverridePrizePrefabWith { AlwaysPhysics, AlwaysStatic };

  Pooling::Prefab spawnPrefab = Pooling::Prefab::PearlStatic;
  std::vector<PrefabException> prefabExceptions;
  bool randomizePrefabs = false;  // pulls them from a bag, which is emptied before it is filled anew
  Pooling::Prefab prizePrefab = Pooling::Prefab::None;
  std::vector<RandomPrize> randomPrizes;  // in its place
  OverridePrizePrefabWith overridePrizePrefabWith = OverridePrizePrefabWith::AlwaysPhysics;

  void Describe(Fields& fields);

  void Begin(int seed);
  SpawnKinds FromTheStart() const;
  /// Draws the kind of the next pickup, the one with that index. `None` leaves a gap.
  Pooling::Prefab Draw(int index);
  Pooling::Prefab DrawPrize();
  void EmptyBag() { bag.clear(); }

  bool IsPrizePrefabNotNone() const;
  void DropPrize();

  /// Every spawner that has a prize gives this one instead, until her next life.
  static void OverridePrizePrefab(Pooling::Prefab physicsPrefab, Pooling::Prefab staticPrefab);
  static void ClearOverridePrizePrefab() { OverridePrizePrefab(Pooling::Prefab::None, Pooling::Prefab::None); }

 private:
  void FillBag();

  int seed = 0;
  SeededRandom random{0}, prizeRandom{0};
  std::vector<Pooling::Prefab> bag;
};
