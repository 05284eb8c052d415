#include <gmock/gmock.h>

#include "engine/time/Time.h"
#include "heroine/Heroine.h"
#include "kit/GameTime.h"
#include "stage/CleanLevelLoader.h"
#include "stage/CurrentGameData.h"
#include "stage/EmptyScene.h"
#include "stage/MainLoop.h"
#include "support/Logged.h"
#include "support/SteppedByHand.h"

using enum CleanLevelLoader::StageNames;
using CleanLevelLoader::LoadLevelAfterCleaning;
using testing::Contains, testing::HasSubstr;

namespace {

struct StageChange : testing::Test, SteppedByHand {
  using SteppedByHand::Run;

  StageChange() {
    LoadLevelAfterCleaning(S1_2);
    Run(3);
  }
  ~StageChange() override { Run(0.1f); }  // a request outlives the scenes
};

}  // namespace

TEST_F(StageChange, LeadsThereAndBack) {
  for (auto stage : {Signup, S1_2}) {
    GameTime::SetTimeScale(0);  // left from a pause
    LoadLevelAfterCleaning(stage);
    Run(3);
    EXPECT_EQ(engine::Scenes::ActiveName(), stage == Signup ? "signup" : "1-2");
    EXPECT_EQ(engine::Scenes::Count("emptyScene"), 0);
    EXPECT_EQ(CleanLevelLoader::CurrentStageName(), stage);
    EXPECT_EQ(CleanLevelLoader::PreviousStageNameNotOverridden(), stage == Signup ? S1_2 : Signup);
    ASSERT_TRUE(Heroine::Instance() && MainLoop::Instance());
    EXPECT_GT(GameTime::time, 0.5f);
  }
}

TEST_F(StageChange, HidesTheNewStageWhileItSettles) {
  LoadLevelAfterCleaning(Signup);
  Run(0.1f);
  EXPECT_TRUE(EmptyScene::IsVisible());
  EXPECT_NEAR(EmptyScene::SceneAlpha(), 0.4f, 0.15f);
  Run(0.2f);
  EXPECT_TRUE(MainLoop::Instance()) << "the stage runs behind the screen";
  engine::Time::SetScale(0);
  Run(3);
  EXPECT_EQ(EmptyScene::SceneAlpha(), 1) << "its time can be stopped";
  engine::Time::SetScale(1);
  Run(1.3f);
  EXPECT_EQ(EmptyScene::SceneAlpha(), 1);
  Run(0.3f);
  EXPECT_FALSE(EmptyScene::IsVisible());
  EXPECT_EQ(EmptyScene::SceneAlpha(), 0);
}

TEST_F(StageChange, TakesOneRequestAtATime) {
  Logged log;
  LoadLevelAfterCleaning(None);
  EXPECT_THAT(log.Lines(), Contains(HasSubstr("asked to load no level")));
  LoadLevelAfterCleaning(Signup);
  LoadLevelAfterCleaning(S1_2);
  EXPECT_THAT(log.Lines(), Contains(HasSubstr("already asked to load level after cleaning")));
  EXPECT_EQ(CleanLevelLoader::CurrentStageName(), S1_2) << "until the loading scene takes the request";
  Run(3);
  EXPECT_EQ(CleanLevelLoader::CurrentStageName(), Signup);
}

TEST_F(StageChange, KeepsTheRunForSubStagesOnly) {
  CurrentGameData::SetPearls(7);
  CurrentGameData::StopCountingTime();  // as every portal does
  LoadLevelAfterCleaning(Signup, true);
  EXPECT_EQ(CurrentGameData::Pearls(), 7);
  Run(3);
  LoadLevelAfterCleaning(S1_2);
  EXPECT_EQ(CurrentGameData::Pearls(), 0);
}

TEST_F(StageChange, AMissingStageLeadsToTheLandingScene) {
  Logged log;
  LoadLevelAfterCleaning(S1_7insects);
  Run(2);
  EXPECT_THAT(log.Lines(), Contains(HasSubstr("the stage could not be loaded")));
  EXPECT_EQ(CleanLevelLoader::CurrentStageName(), UI_PreGameMenu);
}

TEST_F(StageChange, CanDoWithoutTheLoadingScreen) {
  CleanLevelLoader::LoadLevelSynchronous(Signup);
  EXPECT_FALSE(MainLoop::Instance());
  Run(0.5f);
  EXPECT_EQ(engine::Scenes::ActiveName(), "signup");
  EXPECT_EQ(engine::Scenes::Roots(engine::Inactive::Include).size(), 1u);
  EXPECT_EQ(CleanLevelLoader::CurrentStageName(), Signup);
  EXPECT_TRUE(Heroine::Instance());
}

// The player signs out while a stage loads.
TEST_F(StageChange, ALoadingScreenThatIsCutShortHidesNothingAnyMore) {
  LoadLevelAfterCleaning(Signup);
  Run(1);
  ASSERT_TRUE(EmptyScene::IsVisible());
  CleanLevelLoader::LoadLevelSynchronous(UI_PreGameMenu);
  Run(0.5f);
  EXPECT_FALSE(EmptyScene::IsVisible());
}
