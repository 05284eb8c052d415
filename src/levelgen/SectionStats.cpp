/*
 * Walks a range of chunks and adds up the pearls of their pickups, enemies and spawners, next to
 * the range's length and direction. The sums start from a zeroed SectionStats, and one Count
 * overload for each component family adds to it in place. Lengths are counted in tiles from chunk
 * sockets, while start and end heights are world positions. The functions keep no state between
 * calls, and their indices are used unchecked, so callers must pass a range that lies within the
 * chunk list.
 */
#include "levelgen/SectionStats.h"

#include "enemies/BaseEnemy.h"
#include "levelgen/Chunk.h"
#include "pickups/BaseSpawner.h"
#include "pickups/PhysicsPickup.h"
#include "pickups/StaticPickup.h"

namespace LevelGeneration {

namespace {

// The manekineko test comes before the type filter, so it applies to every kind of pickup, while
// pearls count only for static and physics pickups. A pickup with both flags and a score of 5 adds
// 5 to both totals and 1 to both counts.
void Count(const BasePickup& pickup, SectionStats& stats) {
  if (pickup.pickupType == BasePickup::PickupTypes::Manekineko) ++stats.manekinekoCount;
  if (!dynamic_cast<const StaticPickup*>(&pickup) && !dynamic_cast<const PhysicsPickup*>(&pickup)) return;
  if (pickup.countTowardsPearlCountInPickupPearlChallengeFloor) {
    stats.pickupPearlTotalValue += pickup.score;
    ++stats.pickupPearlCount;
  }
  if (pickup.countTowardsPearlCountInAvoidPearlChallengeFloor) {
    stats.avoidPearlTotalValue += pickup.score;
    ++stats.avoidPearlCount;
  }
}

void Count(const BaseEnemy& enemy, SectionStats& stats) {
  // An enemy tied to a challenge modifier may be missing from a floor, so its pearls can't be
  // relied on as ones to pick up.
  bool isAlwaysThere = enemy.onlyExistIfChallengeModifiers == ChallengeFloorChallenges::Modifiers::None;
  if (enemy.countTowardsPearlCountInPickupPearlChallengeFloor && isAlwaysThere) {
    stats.enemyPickupPearlTotalValue += enemy.CalculatePearlTotalValue();
    ++stats.enemyPickupPearlCount;
  }
  if (enemy.countTowardsPearlCountInAvoidPearlChallengeFloor) {
    stats.enemyAvoidPearlTotalValue += enemy.CalculatePearlTotalValue();
    ++stats.enemyAvoidPearlCount;
  }
}

void Count(const BaseSpawner& spawner, SectionStats& stats) {
  if (spawner.countTowardsPearlCountInPickupPearlChallengeFloor) {
    // Value and number are separate sums: the first adds what the pearls are worth, the second how
    // many things come out.
    stats.spawnerPickupPearlTotalValue += spawner.CalculatePearlTotalValue();
    stats.spawnerPickupPearlSpawnCount += spawner.CalculateSpawnCount();
    stats.spawnerPickupPearlWillPrizeSpawnCount += spawner.FindWillSpawnPrize();
  }
  if (spawner.countTowardsPearlCountInAvoidPearlChallengeFloor) {
    stats.spawnerAvoidPearlTotalValue += spawner.CalculatePearlTotalValue();
    stats.spawnerAvoidPearlSpawnCount += spawner.CalculateSpawnCount();
    stats.spawnerAvoidPearlWillPrizeSpawnCount += spawner.FindWillSpawnPrize();
  }
}

// The struct's own defaults are -1, which marks a value as not measured. Counting up from there
// would give 2 for three pearls, so each counter is set to 0 first. A new counter has to join this
// list; position, length and direction don't, since they are assigned outright.
SectionStats Nothing() {
  SectionStats stats;
  for (int* count : {&stats.spawnerPickupPearlTotalValue, &stats.spawnerPickupPearlSpawnCount,
                     &stats.spawnerPickupPearlWillPrizeSpawnCount, &stats.spawnerAvoidPearlTotalValue,
                     &stats.spawnerAvoidPearlSpawnCount, &stats.spawnerAvoidPearlWillPrizeSpawnCount,
                     &stats.pickupPearlTotalValue, &stats.pickupPearlCount, &stats.avoidPearlTotalValue,
                     &stats.avoidPearlCount, &stats.enemyPickupPearlTotalValue, &stats.enemyPickupPearlCount,
                     &stats.enemyAvoidPearlTotalValue, &stats.enemyAvoidPearlCount, &stats.manekinekoCount})
    *count = 0;
  return stats;
}

}  // namespace

SectionStats CalculateSectionStats(const std::vector<ChunkInstanceInfo*>& chunks, int first, int last,
                                   const engine::TileMap& destTilemap) {
  SectionStats stats = Nothing();
  // Both ends belong to the range, and first must not lie after last, as these two chunks are read
  // before any loop could skip them.
  const ChunkInstanceInfo &top = *chunks[static_cast<size_t>(first)], &bottom = *chunks[static_cast<size_t>(last)];
  stats.startWorldPosition = top.StartSocketWorldPosition(destTilemap).y;
  // The helper wants a count, not an end index: first 2 and last 4 make three chunks.
  stats.tileLength = CalculateSectionLength(chunks, first, last - first + 1);
  // World y grows upwards, so a section goes down when it starts higher than it ends. Equal
  // heights count as not going down.
  stats.goingDown = stats.startWorldPosition > bottom.EndSocketWorldPosition(destTilemap).y;
  for (int i = first; i <= last; ++i) {
    const ChunkInstanceInfo& chunk = *chunks[static_cast<size_t>(i)];
    for (const BasePickup* pickup : chunk.GetComponentsInChildren<BasePickup>()) Count(*pickup, stats);
    for (const BaseEnemy* enemy : chunk.GetComponentsInChildren<BaseEnemy>()) Count(*enemy, stats);
    for (const BaseSpawner* spawner : chunk.GetComponentsInChildren<BaseSpawner>()) Count(*spawner, stats);
  }
  return stats;
}

// A row more for each chunk, no column.
Point CalculateSectionLength(const std::vector<ChunkInstanceInfo*>& chunks, int first, int count) {
  // Two chunks of 4 by 10 and 3 by 12 tiles add up to 7 by 24, two of those rows being the extra
  // ones.
  Point length;
  for (int i = first; i < first + count; ++i)
    length = length + CalculateChunkLength(*chunks[static_cast<size_t>(i)]) + Point{0, 1};
  return length;
}

Point CalculateChunkLength(const ChunkInstanceInfo& chunk) {
  Point offset = chunk.EndSocketDestTileIndex() - chunk.iDestTile;
  // Dropping the sign makes this a distance, not a displacement: a chunk going 3 tiles left and
  // one going 3 right add up to 6 instead of cancelling out. The direction has to be kept
  // elsewhere, as goingDown does.
  return {std::abs(offset.x), std::abs(offset.y)};
}

int CalculateSectionSpawnCount(const std::vector<ChunkInstanceInfo*>& chunks, int first, int count,
                               Pooling::Prefab kind) {
  // Unlike the stats, this takes a number of chunks instead of a last index. A count of 0 gives 0.
  int total = 0;
  for (int i = first; i < first + count; ++i)
    for (const BaseSpawner* spawner : chunks[static_cast<size_t>(i)]->GetComponentsInChildren<BaseSpawner>())
      if (spawner->countTowardsPearlCountInPickupPearlChallengeFloor) total += spawner->CalculateSpawnCount(kind);
  return total;
}

std::string SectionStats::ToString() const {
  std::string text = "Section stats\ntile length: " + tileLength.ToString();
  // Values are printed as they are, so stats that were never calculated show -1 on these lines.
  for (auto [label, value] : std::initializer_list<std::pair<const char*, int>>{
           {"spawner pickup pearl total value", spawnerPickupPearlTotalValue},
           {"spawner pickup pearl spawn count", spawnerPickupPearlSpawnCount},
           {"spawner pickup will spawn prize count", spawnerPickupPearlWillPrizeSpawnCount},
           {"spawner avoid pearl total value", spawnerAvoidPearlTotalValue},
           {"spawner avoid pearl spawn count", spawnerAvoidPearlSpawnCount},
           {"spawner avoid will spawn prize count", spawnerAvoidPearlWillPrizeSpawnCount},
           {"pickup pearl total value (not in spawner)", pickupPearlTotalValue},
           {"pickup pearl count (not in spawner)", pickupPearlCount},
           {"avoid pearl total value (not in spawner)", avoidPearlTotalValue},
           {"avoid pearl count (not in spawner)", avoidPearlCount},
           {"enemy pickup pearl total value", enemyPickupPearlTotalValue},
           {"enemy pickup pearl count", enemyPickupPearlCount},
           {"enemy avoid pearl total value", enemyAvoidPearlTotalValue},
           {"enemy avoid pearl count", enemyAvoidPearlCount},
           {"maneki neko count", manekinekoCount}})
    text += "\n" + std::string(label) + ": " + std::to_string(value);
  return text;
}

float CalculateSectionEndWorldPosition(float startWorldPosition, Point tileLength, bool goingDown) {
  // Only the rows matter here. The height carries no sign of its own, so goingDown decides it: 24
  // rows from 100 end at 100 minus 24 tile sides when going down, and at 100 plus 24 when going
  // up.
  float height = static_cast<float>(tileLength.y) * tileSideLength;
  return startWorldPosition + (goingDown ? -height : height);
}

}  // namespace LevelGeneration
