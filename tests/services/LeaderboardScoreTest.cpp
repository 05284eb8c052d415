#include "services/LeaderboardScore.h"

#include <gtest/gtest.h>

#include "hub/StageInfos.h"
#include "services/SaveGame.h"

using enum CleanLevelLoader::StageNames;

namespace {

/// The scores, with curves that return their input.
struct LeaderboardScoreTest : testing::Test {
  LeaderboardScoreTest() {
    engine::Resources::ReleaseUnused();
    record = engine::AssetCache<LeaderboardScoreCalculationData>::Get("leaderboardScores", [](std::string_view) {
      auto made = std::make_shared<LeaderboardScoreCalculationData>();
      for (Curve* curve :
           {&made->storyPearlsToPoints, &made->storyRemainingTimeToPoints, &made->storyRemainingDeathsToPoints,
            &made->endlessPearlsToPoints, &made->endlessRemainingTimeToPoints, &made->endlessFloorsToPoints}) {
        std::vector<Curve::Key> keys;
        for (float i = 0; i <= 1000; ++i) keys.push_back({i, i, 1, 1});
        *curve = Curve(keys);
      }
      return made;
    });
  }

  std::shared_ptr<LeaderboardScoreCalculationData> record;
};

}  // namespace

TEST_F(LeaderboardScoreTest, RunsOfTheStory) {
  struct Run {
    int pearls, time, deaths;
    CleanLevelLoader::StageNames stage;
    int score;
  };
  // Time counts down from 360 s in S1_2 and from 240 s in S1_1, deaths from 24.
  const Run runs[] = {{25, 300, 1, S1_2, 100 + 120 + 90},
                      {25, 360, 24, S1_2, 100},
                      {0, 999, 99, S1_2, 0},
                      {27, 0, 0, S1_2, 100 + 720 + 90},
                      {25, 140, 0, S1_1, 100 + 200}};
  for (const Run& run : runs)
    EXPECT_EQ(LeaderboardScore::GetTotalStoryLeaderboardScore(run.pearls, run.time, run.deaths, run.stage), run.score)
        << run.pearls << ' ' << run.time << ' ' << run.deaths;
}

TEST_F(LeaderboardScoreTest, RunsOnEndlessFloors) {
  SaveGame::GetLevelGenerationData().activeBiomeStageName = S1_3;
  GeneratedStageInfo before = GeneratedStageInfos::GetGeneratedStageInfo(S1_3), info = before;
  info.TimeMedalScores = {0, 50, 40, 30};
  GeneratedStageInfos::SetGeneratedStageInfo(S1_3, info);
  struct Run {
    int pearls, trackedTime, time, floors, score;
  };
  const Run runs[] = {{100, 20, 40, 0, 400 + 120}, {100, 0, 40, 0, 400},        {100, 20, 40, 10, 400 + 180 + 40},
                      {0, 20, 40, 140, 960 + 560}, {0, 20, 40, 200, 960 + 800}, {0, 20, 100, 0, 0}};
  for (const Run& run : runs)
    EXPECT_EQ(LeaderboardScore::GetTotalEndlessLeaderboardScore(run.pearls, run.trackedTime, run.time, run.floors),
              run.score)
        << run.time << ' ' << run.floors;
  GeneratedStageInfos::SetGeneratedStageInfo(S1_3, before);
}
