#include "services/LeaderboardScore.h"

#include <cmath>

#include "hub/StageInfos.h"
#include "kit/Logging.h"
#include "services/SaveGame.h"

void LeaderboardScoreCalculationData::Describe(Fields& fields) {
  MEMBERS(fields, storyPearlsToPoints, storyRemainingTimeToPoints, storyRemainingDeathsToPoints);
  MEMBERS(fields, storyPearlsWeight, storyTimeWeight, storyDeathsWeight);
  MEMBERS(fields, storyRemainingTimeCutoffBronzeScale, storyRemainingDeathsCutoffBronzeScale);
  MEMBERS(fields, storyScoreScale);
  MEMBERS(fields, endlessPearlsToPoints, endlessRemainingTimeToPoints, endlessFloorsToPoints);
  MEMBERS(fields, endlessPearlsWeight, endlessTimeWeight, endlessFloorsWeight);
  MEMBERS(fields, endlessRemainingTimeCutoffBronzeScale);
  MEMBERS(fields, endlessScoreScale);
}

namespace LeaderboardScore {

namespace {

const LeaderboardScoreCalculationData& Data() {
  static const LeaderboardScoreCalculationData none;
  auto data = engine::Resources::Load<LeaderboardScoreCalculationData>("leaderboardScores");
  return data ? *data : none;  // the cache keeps it
}

float Remaining(int value, int bronze, float scale) {
  return static_cast<float>(std::max(0, static_cast<int>(std::floor(scale * static_cast<float>(bronze))) - value));
}

int Scaled(float points, int scale) { return static_cast<int>(std::floor(points)) * scale; }

}  // namespace

int GetStoryPearlsLeaderboardScore(int pearls) {
  const auto& data = Data();
  return Scaled(data.storyPearlsToPoints.At(static_cast<float>(pearls)) * data.storyPearlsWeight, data.storyScoreScale);
}

int GetStoryTimeLeaderboardScore(int time, StageNames stage) {
  const StageInfos::StageInfo* info = StageInfos::GetStageInfo(stage);
  if (!info) return 0;
  const auto& data = Data();
  float remaining = Remaining(time, info->TimeMedalScores[1], data.storyRemainingTimeCutoffBronzeScale);
  return Scaled(data.storyRemainingTimeToPoints.At(remaining) * data.storyTimeWeight, data.storyScoreScale);
}

int GetStoryDeathsLeaderboardScore(int deaths, StageNames stage) {
  const StageInfos::StageInfo* info = StageInfos::GetStageInfo(stage);
  if (!info || stage == StageNames::S1_1) return 0;
  const auto& data = Data();
  float remaining = Remaining(deaths, info->DeathMedalScores[1], data.storyRemainingDeathsCutoffBronzeScale);
  return Scaled(data.storyRemainingDeathsToPoints.At(remaining) * data.storyDeathsWeight, data.storyScoreScale);
}

int GetTotalStoryLeaderboardScore(int pearls, int time, int deaths, StageNames stage) {
  return GetStoryPearlsLeaderboardScore(pearls) + GetStoryTimeLeaderboardScore(time, stage) +
         GetStoryDeathsLeaderboardScore(deaths, stage);
}

int GetEndlessPearlsLeaderboardScore(int pearls) {
  const auto& data = Data();
  return Scaled(data.endlessPearlsToPoints.At(static_cast<float>(pearls)) * data.endlessPearlsWeight,
                data.endlessScoreScale);
}

int GetEndlessTimeLeaderboardScore(int trackedTime, int time, int floors) {
  if (trackedTime < 1) return 0;
  const auto& data = Data();
  StageNames biome = SaveGame::GetLevelGenerationData().activeBiomeStageName;
  float bonus = std::min(8.0f, 1 + 0.05f * static_cast<float>(floors));
  float remaining = Remaining(time, GeneratedStageInfos::GetGeneratedStageInfo(biome).TimeMedalScores[1],
                              data.endlessRemainingTimeCutoffBronzeScale);
  return Scaled(bonus * data.endlessRemainingTimeToPoints.At(remaining) * data.endlessTimeWeight,
                data.endlessScoreScale);
}

int GetEndlessFloorsLeaderboardScore(int floors) {
  const auto& data = Data();
  int score = Scaled(data.endlessFloorsToPoints.At(static_cast<float>(floors)) * data.endlessFloorsWeight,
                     data.endlessScoreScale);
  Logging::Log("GetEndlessFloorsLeaderboardScore(" + std::to_string(floors) + ") = " + std::to_string(score));
  return score;
}

int GetTotalEndlessLeaderboardScore(int pearls, int trackedTime, int time, int floors) {
  return GetEndlessPearlsLeaderboardScore(pearls) + GetEndlessTimeLeaderboardScore(trackedTime, time, floors) +
         GetEndlessFloorsLeaderboardScore(floors);
}

}  // namespace LeaderboardScore
