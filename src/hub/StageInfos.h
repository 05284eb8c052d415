#pragma once
#include <array>
#include <vector>

#include "kit/RedcoinCollectedSlateIds.h"
#include "stage/CleanLevelLoader.h"

/// The scores that earn a medal, by its number: 1 bronze, 2 silver, 3 gold. The first one decides nothing.
struct MedalScores : std::array<int, 4> {
  /// The best medal that the score earns; 0 for none.
  int GetUnlockedMedalIndex(int score, bool areScoresIncreasing) const;
};

/// Medals of the stages of the story, and the slates that lie there. Times are whole seconds.
namespace StageInfos {

using StageNames = CleanLevelLoader::StageNames;

struct StageInfo {
  MedalScores PearlMedalScores, DeathMedalScores, TimeMedalScores;
  std::vector<RedcoinCollectedSlateIds> SlateIds;
  bool LevelEndShowProgressBarDeaths = true;  // else the results leave the medal for deaths out

  int GetUnlockedPearlMedalIndex(int pearls) const { return PearlMedalScores.GetUnlockedMedalIndex(pearls, true); }
  int GetUnlockedDeathMedalIndex(int deaths) const { return DeathMedalScores.GetUnlockedMedalIndex(deaths, false); }
  int GetUnlockedTimeMedalIndex(int time) const { return TimeMedalScores.GetUnlockedMedalIndex(time, false); }
  int CountGoldMedals(int pearls, int deaths, int time) const {
    return (GetUnlockedPearlMedalIndex(pearls) == 3) + (GetUnlockedDeathMedalIndex(deaths) == 3) +
           (GetUnlockedTimeMedalIndex(time) == 3);
  }
};

bool HasStageInfo(StageNames stage);
const StageInfo* GetStageInfo(StageNames stage);  // null for anything but a stage of the story

}  // namespace StageInfos

/// The same for an endless biome, which has the name of its stage in the story.
struct GeneratedStageInfo {
  MedalScores PearlMedalScores, FloorsMedalScores, TimeMedalScores;
  std::array<RedcoinCollectedSlateIds, 4> SlateIds;  // won on its challenge floors, in this order

  int GetUnlockedPearlMedalIndex(int pearls) const { return PearlMedalScores.GetUnlockedMedalIndex(pearls, true); }
  int GetUnlockedFloorMedalIndex(int floors) const { return FloorsMedalScores.GetUnlockedMedalIndex(floors, true); }
  int GetUnlockedTimeMedalIndex(int time) const { return TimeMedalScores.GetUnlockedMedalIndex(time, false); }
  int CountGoldMedals(int pearls, int floors, int time) const {
    return (GetUnlockedPearlMedalIndex(pearls) == 3) + (GetUnlockedFloorMedalIndex(floors) == 3) +
           (GetUnlockedTimeMedalIndex(time) == 3);
  }
};

namespace GeneratedStageInfos {

using StageNames = CleanLevelLoader::StageNames;

bool HasGeneratedStageInfo(StageNames biome);
GeneratedStageInfo GetGeneratedStageInfo(StageNames biome);
/// Every run sets new times, depending on its floors. They hold until the program ends.
void SetGeneratedStageInfo(StageNames biome, const GeneratedStageInfo& info);

}  // namespace GeneratedStageInfos
