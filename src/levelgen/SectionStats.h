#pragma once
#include "kit/Point.h"

namespace LevelGeneration {

/// What a generated section holds, measured once it stands. Its author marks pearls as meant to be picked up or to be
/// avoided; some are both.
struct SectionStats {
  float startWorldPosition = -1;
  Point tileLength{-1, -1};
  bool goingDown = false;
  int spawnerPickupPearlTotalValue = -1, spawnerPickupPearlSpawnCount = -1;
  int spawnerPickupPearlWillPrizeSpawnCount = -1;  // spawners that also give a prize
  int spawnerAvoidPearlTotalValue = -1, spawnerAvoidPearlSpawnCount = -1;
  int spawnerAvoidPearlWillPrizeSpawnCount = -1;
  int pickupPearlTotalValue = -1, pickupPearlCount = -1;  // without those of spawners
  int avoidPearlTotalValue = -1, avoidPearlCount = -1;
  int enemyPickupPearlTotalValue = -1, enemyPickupPearlCount = -1;
  int enemyAvoidPearlTotalValue = -1, enemyAvoidPearlCount = -1;
  int manekinekoCount = -1;
};

}  // namespace LevelGeneration
