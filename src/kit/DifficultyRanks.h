#pragma once

namespace LevelGeneration {

/// How hard the floors are. The player has one rank; a thing on a floor may be there for several.
enum class DifficultyRanks { Rank0 = 1, Rank1 = 2, Rank2 = 4 };
constexpr DifficultyRanks operator|(DifficultyRanks a, DifficultyRanks b) {
  return static_cast<DifficultyRanks>(static_cast<int>(a) | static_cast<int>(b));
}

/// Picks the factor that belongs to the rank.
float RankFactor(DifficultyRanks rank, float rank0, float rank1, float rank2 = 1);

}  // namespace LevelGeneration
