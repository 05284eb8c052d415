#pragma once
#include <string>
#include <vector>

#include "kit/Point.h"
#include "kit/Pooling.h"
#include "levelgen/Progression.h"

namespace engine {
class TileMap;
}

namespace LevelGeneration {

struct ChunkInstanceInfo;

/// The contents of a generated section, measured once it stands. Its author marks pearls as meant to be picked up or to
/// be avoided; some are both.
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

  std::string ToString() const;  // a line for each
};

/// Measures a range of chunks, as they stand in the level's first map.
SectionStats CalculateSectionStats(const std::vector<ChunkInstanceInfo*>& chunks, int first, int last,
                                   const engine::TileMap& destTilemap);
/// How many of a kind will come out of the spawners whose pearls are meant to be picked up.
int CalculateSectionSpawnCount(const std::vector<ChunkInstanceInfo*>& chunks, int first, int count,
                               Pooling::Prefab kind);
Point CalculateChunkLength(const ChunkInstanceInfo& chunk);  // tiles from its entrance to its exit
Point CalculateSectionLength(const std::vector<ChunkInstanceInfo*>& chunks, int first, int count);  // tiles
float CalculateSectionEndWorldPosition(float startWorldPosition, Point tileLength, bool goingDown);

}  // namespace LevelGeneration
