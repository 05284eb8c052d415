#pragma once
#include "kit/Platform.h"
#include "stage/CleanLevelLoader.h"

/// What a run is worth on its leaderboard, as a whole and by its parts. Times are whole seconds. Time and deaths are
/// counted down from a limit: the more is left, the more they are worth.
namespace LeaderboardScore {

using StageNames = CleanLevelLoader::StageNames;

int GetStoryPearlsLeaderboardScore(int pearls);
int GetStoryTimeLeaderboardScore(int time, StageNames stage);
int GetStoryDeathsLeaderboardScore(int deaths, StageNames stage);
int GetTotalStoryLeaderboardScore(int pearls, int time, int deaths, StageNames stage);

// In the active biome. The time counts only after a timed section (`trackedTime`).
int GetEndlessPearlsLeaderboardScore(int pearls);
int GetEndlessTimeLeaderboardScore(int trackedTime, int time, int floors);
int GetEndlessFloorsLeaderboardScore(int floors);
int GetTotalEndlessLeaderboardScore(int pearls, int trackedTime, int time, int floors);

}  // namespace LeaderboardScore

/// `leaderboardScores.json`. A part of a score is its curve at the statistic, times its weight, times the scale.
struct LeaderboardScoreCalculationData {
  Curve storyPearlsToPoints, storyRemainingTimeToPoints, storyRemainingDeathsToPoints;
  float storyPearlsWeight = 0.4f, storyTimeWeight = 0.2f, storyDeathsWeight = 0.4f;
  float storyRemainingTimeCutoffBronzeScale = 2, storyRemainingDeathsCutoffBronzeScale = 2;  // times the bronze medal's
  int storyScoreScale = 10;

  Curve endlessPearlsToPoints, endlessRemainingTimeToPoints, endlessFloorsToPoints;
  float endlessPearlsWeight = 0.4f, endlessTimeWeight = 0.2f, endlessFloorsWeight = 0.4f;
  float endlessRemainingTimeCutoffBronzeScale = 2;
  int endlessScoreScale = 10;

  void Describe(Fields& fields);
};
