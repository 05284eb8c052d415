#pragma once
#include <vector>

#include "kit/DifficultyRanks.h"
#include "kit/StageNames.h"

/// The player's progress on the endless floors, and which biomes it opens.
namespace LevelGeneration {

using StageNames = CleanLevelLoader::StageNames;

/// Three for each biome: a third of the pearls that complete it leads to the next one.
enum class ProgressionRanks {
  Biome0Spikes00,
  Biome0Spikes33,
  Biome0Spikes66,
  Biome1Water00,
  Biome1Water33,
  Biome1Water66,
  Biome2Insects00,
  Biome2Insects33,
  Biome2Insects66,
  Biome3Lava00,
  Biome3Lava33,
  Biome3Lava66,
  Biome4Sky00,
  Biome4Sky33,
  Biome4Sky66,
  End
};

DifficultyRanks DecreaseDifficultyRank(DifficultyRanks rank);
DifficultyRanks IncreaseDifficultyRank(DifficultyRanks rank);

inline bool IsProgressionUnlocked(ProgressionRanks reached, ProgressionRanks needed) { return reached >= needed; }
StageNames BiomeStageName(ProgressionRanks rank);
StageNames PreviousBiomeStageName(ProgressionRanks rank);
/// In the order in which they open.
std::vector<StageNames> FindUnlockedBiomesForProgressionRank(ProgressionRanks rank);
bool IsSameBiome(StageNames biome, ProgressionRanks rank);
bool IsNextUnlockedBiome(StageNames biome, ProgressionRanks rank);
inline bool PlayingBiomeContributesTowardsUnlockingNextBiome(StageNames activeBiome, ProgressionRanks rank) {
  return IsSameBiome(activeBiome, rank);
}

bool IsBiomeComplete(ProgressionRanks rank, StageNames biome);
ProgressionRanks FindBiomeUnlockRank(StageNames biome);  // its first one
int GetBiomePearlScoreToCompleteBiome(StageNames biome);
/// The rank that this many pearls in its biome lead to; the same rank if they are too few.
ProgressionRanks FindNewProgressionRank(ProgressionRanks rank, int collectedPearlsInBiome, int pearlsToUnlockNextBiome);

}  // namespace LevelGeneration
