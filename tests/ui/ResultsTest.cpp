#include <gtest/gtest.h>

#include "levelgen/EndlessRun.h"
#include "services/AchievementsManager.h"
#include "services/LeaderboardScore.h"
#include "services/SaveGameManager.h"
#include "support/Level.h"
#include "ui/boards/UIAchievementNotification.h"
#include "ui/pages/UIScreenRoot.h"
#include "ui/pages/UIUtils.h"
#include "ui/results/UIEndOfRun.h"

using namespace VexaUI;
using enum CleanLevelLoader::StageNames;

namespace {

struct Results : testing::Test {
  Level level{{"..1..", ".....", "#####"}};
  engine::Owner goal;
  int exits = 0;
  CurrentGameData::BaseGameData run;

  UIEndOfRun& Open(std::optional<SaveGame::StageData> before) {
    run.pearls = 900;
    run.deaths = 7;
    run.totalPassedTime = 150;
    run.hasSetEndTime = true;
    level.AddHeroine('1');
    UIEndOfRun::OpenStoryScreen(before, {}, run, Score(), {&goal, [this](UIEndOfRunExitType) { ++exits; }});
    for (auto flag : {&GameServices::GameSettings::HasSeenEoRStoryPearlsTutorial,
                      &GameServices::GameSettings::HasSeenEoRStoryDeathsTutorial,
                      &GameServices::GameSettings::HasSeenEoREndlessPearlsTutorial})
      GameServices::GameSettings::Instance().*flag = true;
    return *UIScreenRoot::Only<UIEndOfRun>("endOfRun");
  }
  int Score() const { return LeaderboardScore::GetTotalStoryLeaderboardScore(900, 150, 7, S1_2); }
};

const SaveGame::StageData before{S1_2, SaveGame::StageData::States::Completed, 400, 100, 2};

}  // namespace

TEST_F(Results, MedalsPayWhatTheRunIsWorthHoweverFastTheyAreTapped) {
  struct {
    float every;  // seconds between taps
    float longest;
  } players[] = {{100, 30}, {0.5f, 14}, {0.02f, 2}};
  for (auto& player : players) {
    UIEndOfRun& page = Open(before);
    auto& medals = *page.object().GetBelow<UIPageMedals>();
    float time = 0;
    for (; !medals.HasEnded() && time < player.longest; time += player.every) {
      level.RunUntil(player.every, [&] { return medals.HasEnded(); });
      medals.OnClick({});
    }
    EXPECT_TRUE(medals.HasEnded()) << "with a tap every " << player.every << " s";
    EXPECT_EQ(medals.ScoreCard().Score(), Score());
    page.CloseScreen();
    level.Run(1);
  }
}

// Its last colour is the one that she has won.
TEST_F(Results, AMedalRingsForEachOfItsColours) {
  level.frame = 1 / 64.0f;  // so that no colour takes a whole number of frames
  std::vector<int> colours;
  Open(before).object().GetBelow<UIMedal>()->onMedalFilled.Add({&goal, [&](int colour) { colours.push_back(colour); }});
  level.Run(8);
  EXPECT_EQ(colours, (std::vector{1, 2}));
}

// Else it would tell what they are about to show.
TEST_F(Results, ATrophyForGoldComesOnceTheMedalsAreCounted) {
  GameServices::SaveGameManager::NewGame();
  for (auto stage : {S1_2, S1_3}) SaveGame::UpdateStageData(stage, SaveGame::StageData::States::Completed, 10000, 1, 0);
  auto& medals = *Open(before).object().GetBelow<UIPageMedals>();
  Achievements::AchievementsManager::StoryGoldMedalsAchievements();
  EXPECT_FALSE(UIAchievementNotification::IsShowing());
  medals.SkipToEndStep();
  EXPECT_TRUE(UIAchievementNotification::IsShowing());
  GameServices::SaveGameManager::NewGame();
}

TEST_F(Results, NewSlatesDropIntoTheirPlacesOneByOne) {
  using enum RedcoinCollectedSlateIds;
  SaveGame::StageCollectedSlateIdData slates{S1_3, {Stage1_3_A, Stage1_3_B, Stage1_3_C, Stage1_3_D}, {}};
  run.collectedSlateIds = {Stage1_3_C, Stage1_3_B};
  run.hasSetEndTime = true;
  level.AddHeroine('1');
  UIEndOfRun::OpenStoryScreen(SaveGame::StageData{S1_3}, slates, run, 0, {});
  const Object& pages = UIScreenRoot::Only<UIEndOfRun>("endOfRun")->object();
  pages.GetBelow<UIPageController>()->ChangePage(2, true);
  const Object& page = pages.GetBelow<UIPageStorySlates>()->object();
  EXPECT_EQ(page.At("frame/content/found/score")->Require<UIScoreLabel>().Score(), 4);
  for (int filled : {2, 2, 3, 4}) {
    level.Run(0.3f);
    int seen = 0;
    for (UISlate* slate : page.AllBelow<UISlate>()) seen += slate->object().Child("piece")->IsActive();
    EXPECT_EQ(seen, filled);
    level.Run(0.2f);
  }
}

TEST_F(Results, LeaveOnceHoweverOftenTheyAreAsked) {
  UIEndOfRun& page = Open(before);
  page.OnContinueButtonPressed();
  EXPECT_EQ(exits, 0) << "the second tap of two was meant for what lay below";
  level.Run(1);
  for (int i = 0; i < 5; ++i) {
    page.OnContinueButtonPressed();
    page.OnReplayButtonPressed();
    level.Run(0.3f);
  }
  EXPECT_EQ(exits, 1);
}

TEST_F(Results, TurnTheirPagesForTheFirstSwipe) {
  auto& pages = *Open(before).object().GetBelow<UIPageController>();
  level.Run(0.5f);
  level.Drag(-0.5f, 0.1f);
  level.Run(0.5f);
  EXPECT_EQ(pages.CurrentPage(), 1);
}

TEST(MedalResults, CompareTheRunWithHerBest) {
  CurrentGameData::BaseGameData run;
  run.pearls = 900;
  run.deaths = 7;
  run.totalPassedTime = 150;
  run.hasSetEndTime = true;
  auto medals = MedalResult::OfStory(S1_2, before, run);
  ASSERT_EQ(medals.size(), 3u);
  EXPECT_EQ(std::tuple(medals[0].savedColor, medals[0].color, medals[0].isBest), std::tuple(0, 2, true));
  EXPECT_EQ(std::tuple(medals[1].savedColor, medals[1].color, medals[1].isBest), std::tuple(3, 1, false));
  EXPECT_EQ(std::tuple(medals[2].savedColor, medals[2].color, medals[2].isBest), std::tuple(3, 1, false));
  EXPECT_EQ(MedalResult::OfStory(S1_1, {}, run).size(), 2u) << "nobody counts her deaths there";
  EXPECT_FALSE(MedalResult::OfEndless({}, {})[2].isBest) << "her first run has reached no floor";
}

TEST(MedalResults, GoldCountsOnceAStageIsFinished) {
  using enum SaveGame::StageData::States;
  for (auto [stage, state, medals] : {std::tuple(S1_1, Completed, 2), {S1_2, NotCompleted, 0}, {S1_3, Completed, 3}}) {
    SaveGame::UpdateStageData(stage, state, 5000, 10, 0);
    EXPECT_EQ(UIUtils::GetNumOfMedalsAchievedInStoryLevel(stage), medals);
  }
  SaveGame::GetLevelGenerationData().UpdateBiomeData(1000, 12, 20, 300, S1_3);
  EXPECT_EQ(UIUtils::GetNumOfGoldMedalsAchieved(), 7);
}

// From no pearl to more than the door needs, and on to the next one.
TEST(EndlessResults, NoPearlIsLostOrCountedTwice) {
  EndlessRun run(7);
  const SaveGame::LevelGenerationData& player = SaveGame::GetLevelGenerationData();
  int sum = 0;
  for (int pearls : {0, 1, 250, 0, 700, 49, 900, 1000, 1099, 300}) {
    ASSERT_TRUE(run.RunUntil(30, [&] { return run.Heroine().IsOnTheFloor() && run.Heroine().CanDie(); }));
    CurrentGameData::SetPearls(pearls);
    run.Heroine().DieOrGoInsideBubble();
    auto* page = UIScreenRoot::Only<UIEndOfRun>("endOfRun");
    ASSERT_TRUE(run.RunUntil(20, [&] { return page->IsOpen(); }));
    const Object* shown = page->object().At("pages/panel/portal/frame/content/found/score");
    EXPECT_EQ(shown->Require<UIScoreLabel>().Score(), sum) << "from there the page counts on";
    sum += pearls;
    int needed = LevelGeneration::GetBiomePearlScoreToCompleteBiome(S1_2);
    EXPECT_EQ(player.unlockingBiomeAccumulatedPearlScore, sum < needed ? sum : 0);
    EXPECT_EQ(SaveGame::ExtraPearlsAccumulated(), 0);
    run.GoOnFromResults();
  }
}
