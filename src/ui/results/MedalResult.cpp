#include "ui/results/MedalResult.h"

#include "hub/StageInfos.h"
#include "levelgen/BaseLevelGenerator.h"
#include "levelgen/FloorNumber.h"
#include "services/LeaderboardScore.h"
#include "ui/Terms.h"
#include "ui/results/UIScoreLabel.h"

namespace VexaUI {

using CleanLevelLoader::StageNames;

namespace {

constexpr int never = 9999;  // a time or a number of deaths that anybody beats

// These flags of the save say which medal has been explained, whatever they are named after.
using GameServices::GameSettings;
constexpr MedalKind pearls{"pearls_s", Terms::pearls, Terms::explainPearls,
                           &GameSettings::HasSeenEoRStoryPearlsTutorial},
    time{"time_s", Terms::time, Terms::explainTime, &GameSettings::HasSeenEoRStoryDeathsTutorial, true},
    deaths{"deaths_s", Terms::deaths, Terms::explainDeaths, &GameSettings::HasSeenEoREndlessPearlsTutorial,
           false,      true},
    endlessPearls{"pearls_s", Terms::pearls, Terms::explainEndlessPearls, &GameSettings::HasSeenEoRStoryTimeTutorial},
    endlessTime{"time_s", Terms::time, Terms::explainEndlessTime, &GameSettings::HasSeenEoREndlessTimeTutorial, true},
    floors{"floors_s", Terms::floors, Terms::explainFloors, &GameSettings::HasSeenEoREndlessFloorsTutorial};

std::array<int, 3> Targets(const MedalScores& scores) { return {scores[1], scores[2], scores[3]}; }

}  // namespace

std::vector<MedalResult> MedalResult::OfStory(StageNames stage, const std::optional<SaveGame::StageData>& before,
                                              const CurrentGameData::BaseGameData& run, bool showsAll) {
  if (!StageInfos::HasStageInfo(stage)) return {};  // a scene for trying things out
  const StageInfos::StageInfo* info = StageInfos::GetStageInfo(stage);
  bool isFirst = !before || before->state == SaveGame::StageData::States::NotCompleted;
  int seconds = static_cast<int>(run.PassedTime());
  int pearlsBefore = isFirst ? 0 : before->bestPearls, deathsBefore = isFirst ? never : before->bestDeaths;
  int timeBefore = isFirst ? never : static_cast<int>(before->bestTime);
  std::vector<MedalResult> medals{
      {&pearls, run.pearls, run.pearls > pearlsBefore, info->GetUnlockedPearlMedalIndex(pearlsBefore),
       info->GetUnlockedPearlMedalIndex(run.pearls), Targets(info->PearlMedalScores),
       LeaderboardScore::GetStoryPearlsLeaderboardScore(run.pearls)},
      {&time, seconds, seconds < timeBefore, info->GetUnlockedTimeMedalIndex(timeBefore),
       info->GetUnlockedTimeMedalIndex(seconds), Targets(info->TimeMedalScores),
       LeaderboardScore::GetStoryTimeLeaderboardScore(seconds, stage)}};
  if (info->LevelEndShowProgressBarDeaths || showsAll)
    medals.push_back({&deaths, run.deaths, run.deaths < deathsBefore, info->GetUnlockedDeathMedalIndex(deathsBefore),
                      info->GetUnlockedDeathMedalIndex(run.deaths), Targets(info->DeathMedalScores),
                      LeaderboardScore::GetStoryDeathsLeaderboardScore(run.deaths, stage)});
  return medals;
}

/// The medals of endless floors start from nothing in each run.
std::vector<MedalResult> MedalResult::OfEndless(const SaveGame::LevelGenerationData& before,
                                                const CurrentGameData::BaseGameData& run) {
  GeneratedStageInfo info = GeneratedStageInfos::GetGeneratedStageInfo(before.activeBiomeStageName);
  SaveGame::BiomeData best{.BestTime = never};
  if (before.HasBiomeData(before.activeBiomeStageName)) best = *before.GetActiveBiomeData();
  bool isTimed = BaseLevelGenerator::HasCompletedOneOrMoreTrackingTimeSections();
  int clock = FloorNumber::CanGetTime() ? static_cast<int>(FloorNumber::GetTime()) : 0;
  int seconds = isTimed ? clock : UIScoreLabel::none;
  constexpr int none = UIScoreLabel::none;
  return {{&endlessPearls, run.pearls, run.pearls > best.BestPearls, 0, info.GetUnlockedPearlMedalIndex(run.pearls),
           Targets(info.PearlMedalScores), LeaderboardScore::GetEndlessPearlsLeaderboardScore(run.pearls)},
          {&endlessTime, seconds, isTimed && seconds < static_cast<int>(best.BestTime), 0,
           isTimed ? info.GetUnlockedTimeMedalIndex(seconds) : 0,
           isTimed ? Targets(info.TimeMedalScores) : std::array{none, none, none},
           LeaderboardScore::GetEndlessTimeLeaderboardScore(
               static_cast<int>(run.trackingTimeSectionsAccumulatedPlayTime), clock, run.floors)},
          {&floors, run.floors, run.floors > best.BestFloors, 0, info.GetUnlockedFloorMedalIndex(run.floors),
           Targets(info.FloorsMedalScores), LeaderboardScore::GetEndlessFloorsLeaderboardScore(run.floors)}};
}

}  // namespace VexaUI
