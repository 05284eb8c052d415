#include "levelgen/Progression.h"

#include "engine/scene/Enum.h"
#include "kit/Logging.h"

namespace LevelGeneration {

namespace {

struct Biome {
  StageNames stage;
  int pearlsToComplete;
};

using enum StageNames;
constexpr Biome biomes[] = {{S1_2, 4000}, {S1_3, 10000}, {S1_4, 12500}, {S1_5, 15000}, {S1_6, 20000}};
constexpr int biomeCount = std::size(biomes), ranksOfBiome = 3;

/// The place of a rank's biome in the table; `biomeCount` for the end.
std::optional<int> PlaceOf(ProgressionRanks rank) {
  int place = static_cast<int>(rank) / ranksOfBiome;
  if (static_cast<int>(rank) >= 0 && rank <= ProgressionRanks::End) return place;
  Logging::LogError("unexpected progression rank");
  return {};
}

StageNames StageAt(std::optional<int> place) {
  if (place && *place >= 0 && *place < biomeCount) return biomes[*place].stage;
  if (place) Logging::LogError("unexpected progression rank");
  return None;
}

std::optional<int> PlaceOf(StageNames stage, const std::string& complaint) {
  for (int i = 0; i < biomeCount; ++i)
    if (biomes[i].stage == stage) return i;
  Logging::LogError(complaint);
  return {};
}

DifficultyRanks Unexpected() {
  Logging::LogError("unexpected difficulty rank value");
  return {};
}

}  // namespace

DifficultyRanks DecreaseDifficultyRank(DifficultyRanks rank) {
  using enum DifficultyRanks;
  return rank == Rank1 ? Rank0 : rank == Rank2 ? Rank1 : Unexpected();
}

DifficultyRanks IncreaseDifficultyRank(DifficultyRanks rank) {
  using enum DifficultyRanks;
  return rank == Rank0 ? Rank1 : rank == Rank1 ? Rank2 : Unexpected();
}

float RankFactor(DifficultyRanks rank, float rank0, float rank1, float rank2) {
  using enum DifficultyRanks;
  if (rank == Rank0) return rank0;
  if (rank == Rank1) return rank1;
  if (rank == Rank2) return rank2;
  Logging::LogError("unexpected player difficulty rank: " + engine::NameOf(rank));
  return 1;
}

StageNames BiomeStageName(ProgressionRanks rank) { return StageAt(PlaceOf(rank)); }

StageNames PreviousBiomeStageName(ProgressionRanks rank) {
  auto place = PlaceOf(rank);
  return place ? StageAt(*place - 1) : None;
}

std::vector<StageNames> FindUnlockedBiomesForProgressionRank(ProgressionRanks rank) {
  std::vector<StageNames> unlocked;
  if (auto place = PlaceOf(rank); StageAt(place) != None)
    for (int i = 0; i <= *place; ++i) unlocked.push_back(biomes[i].stage);
  return unlocked;
}

bool IsSameBiome(StageNames biome, ProgressionRanks rank) {
  return rank != ProgressionRanks::End && StageAt(PlaceOf(rank)) == biome && biome != None;
}

bool IsNextUnlockedBiome(StageNames biome, ProgressionRanks rank) {
  if (rank == ProgressionRanks::End) return false;
  auto place = PlaceOf(rank);
  return place && StageAt(*place + 1) == biome && biome != None;
}

bool IsBiomeComplete(ProgressionRanks rank, StageNames biome) {
  auto place = PlaceOf(biome, "unexpected biome");
  return place && static_cast<int>(rank) >= (*place + 1) * ranksOfBiome;
}

ProgressionRanks FindBiomeUnlockRank(StageNames biome) {
  auto place = PlaceOf(biome, "unexpected stage name");
  return static_cast<ProgressionRanks>(place ? *place * ranksOfBiome : -1);
}

int GetBiomePearlScoreToCompleteBiome(StageNames biome) {
  auto place = PlaceOf(biome, "unexpected biome: " + engine::NameOf(biome));
  return place ? biomes[*place].pearlsToComplete : -1;
}

ProgressionRanks FindNewProgressionRank(ProgressionRanks rank, int collected, int target) {
  auto place = PlaceOf(rank);
  if (!place || rank == ProgressionRanks::End) return rank;
  int third = collected >= target ? 3 : collected >= 2 * target / 3 ? 2 : collected >= target / 3;
  return std::max(rank, static_cast<ProgressionRanks>(*place * ranksOfBiome + third));
}

}  // namespace LevelGeneration
