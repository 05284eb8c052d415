#pragma once
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "kit/ChallengeTypes.h"
#include "kit/RedcoinCollectedSlateIds.h"
#include "levelgen/Progression.h"

namespace engine {
class Document;
}

/// The state of a part of the story that the player unlocks, and later sees.
enum class LockedContent { Locked, Unlocked, Seen };

/// What is kept of a player's progress. The members are the keys of the stored text: never rename one.
namespace SaveGame {

using StageNames = CleanLevelLoader::StageNames;

/// The best results in a stage of the story.
struct StageData {
  enum class States { NotCompleted, Completed };

  StageNames stageName{};
  States state{};
  int bestPearls = 0;
  float bestTime = 0;  // seconds
  int bestDeaths = 0;

  void Store(engine::Document& document);
};

struct StageCollectedSlateIdData {
  StageNames stageName{};
  std::vector<RedcoinCollectedSlateIds> collectedSlateIds;
  std::vector<RedcoinCollectedSlateIds> depositedSlateIds;  // those of them that lie in the shrine

  bool HasCollectedSlateId(RedcoinCollectedSlateIds id) const;
  void Store(engine::Document& document);
};

/// A portal of the hub that is open. Locked ones have no record.
struct LevelPortalData {
  enum class States { NotShownCompletingSequence, AlreadyShownCompletingSequence };

  std::string levelPortalName;
  States state{};

  void Store(engine::Document& document);
};

/// How far the player has come on the challenge floors of a biome.
struct ChallengeFloorData {
  using ChallengeTiers = ChallengeFloorChallenges::Tiers;

  StageNames stageName{};
  ChallengeTiers unlockedChallengeTier{};
  int completedChallengeInChallengeTierCount = 0;

  void Store(engine::Document& document);
};

struct BiomeData {
  int BestPearls = 0, BestFloors = 0;
  float BestTime = 0, TotalPlayTime = 0;  // seconds

  void Store(engine::Document& document);
};

/// Progress on the endless floors. (`MainLoop::LevelGenerationData` says what they are built with.)
struct LevelGenerationData {
  LevelGeneration::DifficultyRanks difficultyRank = LevelGeneration::DifficultyRanks::Rank0;
  std::optional<LevelGeneration::DifficultyRanks> difficultyRankOverride;  // for the current run, never stored
  LevelGeneration::ProgressionRanks progressionRank = LevelGeneration::ProgressionRanks::Biome0Spikes00;
  StageNames activeBiomeStageName = StageNames::S1_2;
  int unlockingBiomeAccumulatedPearlScore = 0;
  std::map<StageNames, BiomeData> biomesData;

  LevelGeneration::DifficultyRanks DifficultyRank() const { return difficultyRankOverride.value_or(difficultyRank); }
  bool HasBiomeData(StageNames biome) const { return biomesData.contains(biome); }
  std::optional<BiomeData> GetBiomeData(StageNames biome) const;
  std::optional<BiomeData> GetActiveBiomeData() const { return GetBiomeData(activeBiomeStageName); }
  float GetBiomePlayTime(StageNames biome) const;
  /// Keeps the better of each value, and adds up the playing time.
  void UpdateBiomeData(int pearls, int floors, float time, float playTime, StageNames biome);

  void Store(engine::Document& document);
};

struct SaveData {
  std::vector<StageData> stageDatas;
  std::vector<StageCollectedSlateIdData> stageCollectedSlateIdDatas;
  std::vector<LevelPortalData> levelPortalDatas;
  std::string lastLevelPortalTriggeredName;
  StageNames lastStoryStageEnteredName = StageNames::None;
  int lastStoryStageEnteredConsecutiveCount = 0;
  bool everPressedStageExitButton = false;
  int clickedSlateButtonAtCollectedSlateCount = -1;
  std::vector<ChallengeFloorData> challengeFloorDatas;
  LevelGenerationData levelGenerationData;
  bool hasSeenShrinePowering = false;
  LockedContent alternateEnding = LockedContent::Locked;
  int extraPearlsAccumulated = 0;

  /// Clears everything but the ending and the extra pearls, which a player keeps.
  void Clear();
  void Store(engine::Document& document);
};

}  // namespace SaveGame
