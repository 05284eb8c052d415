#pragma once
#include <optional>

#include "kit/Pooling.h"

/// Splits the pearls of a run into pickups: at first many small ones, then ever larger ones, so that a thousand fall
/// nearly as fast as a hundred.
class PearlDispenser {
 public:
  struct Pickup {
    const char* sheet;
    Pooling::Prefab prefab;
    int Score() const;
  };

  explicit PearlDispenser(int spawnScoreTotal) : spawnScoreRemaining(spawnScoreTotal) {}
  /// None when nothing is left.
  std::optional<Pickup> NextPrefab();

 private:
  int spawnedCount = 0, spawnScoreRemaining;
};
