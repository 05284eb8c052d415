#include <gmock/gmock.h>

#include "engine/localisation/Localisation.h"
#include "hub/StageInfos.h"
#include "kit/GameTime.h"
#include "kit/Pooling.h"
#include "levelgen/EndlessRun.h"
#include "pickups/AnimatedPickup.h"
#include "services/AchievementsIds.h"
#include "services/AchievementsManager.h"
#include "services/AchievementsSystem.h"
#include "services/SaveGame.h"
#include "services/SaveGameManager.h"
#include "stage/CurrentGameData.h"
#include "stage/MainLoop.h"
#include "support/Level.h"

using namespace Achievements;
using CleanLevelLoader::StageNames;
using enum CleanLevelLoader::StageNames;
using GameServices::SaveGameManager::CurrentSave;
using testing::ElementsAre, testing::IsEmpty;

namespace {

struct AchievementsTest : testing::Test, engine::Owner {
  AchievementsTest() {
    GameServices::SaveGameManager::NewGame();
    AchievementsSystem::OnAchievementUnlocked.Add(
        {this,
         [this](const Achievement& one) { shown.push_back(one.Id + std::to_string(one.GetCurrentTierNumber())); }});
  }
  ~AchievementsTest() override { GameServices::SaveGameManager::NewGame(); }

  static void PlayIn(StageNames biome) {
    MainLoop::Instance()->behaviour = MainLoop::Behaviours::GeneratedLevel;
    CurrentSave().Data.levelGenerationData.activeBiomeStageName = biome;
    AchievementsManager::DungeonStart();
  }
  static int Stored(const std::string& id) {
    auto found = CurrentSave().Achievements.find(id);
    return found == CurrentSave().Achievements.end() ? 0 : found->second;
  }
  /// Whether the game was saved since the last call.
  static bool WasSaved() { return std::exchange(CurrentSave().LastUpdated, {}) != engine::Date(); }

  std::vector<std::string> shown;
};

}  // namespace

TEST_F(AchievementsTest, EachHasARecordWithRisingTiersAndTexts) {
  std::vector<std::string> terms = engine::Localisation::Terms();
  for (const auto& [value, id] : engine::EnumeratorsOf<AchievementsIds>()) {
    const Achievement* achievement = AchievementsSystem::GetAchievement(id);
    ASSERT_TRUE(achievement);
    EXPECT_THAT(terms, testing::Contains(achievement->Name));
    EXPECT_TRUE(achievement->UIIcon && achievement->UILockedIcon) << id;
    int last = 0;
    for (const AchievementTier& tier : achievement->Tiers) {
      EXPECT_THAT(terms, testing::Contains(tier.Description)) << id;
      EXPECT_GT(tier.UnlockValue, std::exchange(last, tier.UnlockValue)) << id;
    }
  }
  EXPECT_EQ(AchievementsSystem::All().size(), engine::EnumeratorsOf<AchievementsIds>().size());
}

TEST_F(AchievementsTest, ATierCountsOnceHoweverManyWereJumpedOver) {
  const std::string id = "Endless_Lvl5_Potter";  // 5, 15, 30
  const Achievement& potter = *AchievementsSystem::GetAchievement(id);
  struct Case {
    int value;
    std::vector<std::string> shown;
    bool isSaved;
    int currentTier, nextTier;  // what they ask for
  };
  const Case cases[] = {{4, {}, false, 5, 5},   {16, {id + "2"}, true, 15, 30}, {16, {}, false, 15, 30},
                        {9, {}, false, 15, 30}, {40, {id + "3"}, true, 30, 30}, {50, {}, false, 30, 30}};
  for (const Case& one : cases) {
    shown.clear();
    WasSaved();
    AchievementsSystem::UpdateAchievementValue(id, one.value);
    EXPECT_EQ(shown, one.shown) << one.value;
    EXPECT_EQ(WasSaved(), one.isSaved) << one.value;
    EXPECT_EQ(potter.GetCurrentTier().UnlockValue, one.currentTier) << one.value;
    EXPECT_EQ(potter.GetNextTier().UnlockValue, one.nextTier) << one.value;
  }
  EXPECT_EQ(Stored(id), 50);
  EXPECT_EQ(CurrentSave().GameSettings.LastAchievementUnlockedId, id);
  GameServices::SaveGameManager::NewGame();
  EXPECT_EQ(potter.Value(), 0) << "another save, another progress";
}

TEST_F(AchievementsTest, CanBeTriedOutWithoutTouchingTheSave) {
  AchievementsSystem::LogAchievementsService onlyTells;
  AchievementsSystem::SetService(&onlyTells);
  AchievementsSystem::Increment("Story_TreasureHoarder", 5000, false);
  EXPECT_EQ(Stored("Story_TreasureHoarder"), 0);
  AchievementsSystem::SetService(nullptr);
  AchievementsSystem::Increment("Story_TreasureHoarder", 5000, false);
  EXPECT_EQ(Stored("Story_TreasureHoarder"), 5000);
  AchievementsSystem::ResetAchievements();
  EXPECT_EQ(Stored("Story_TreasureHoarder"), 0);
}

TEST_F(AchievementsTest, TheEndingRevealsWhatWasWonSilently) {
  Level level({"..."});
  AchievementsManager::ShrineCompleted();
  AchievementsManager::ShrineCompleted();
  EXPECT_EQ(Stored("Story_ForgeYourOwnPath"), 1);
  EXPECT_TRUE(WasSaved());
  EXPECT_THAT(shown, IsEmpty());
  for (int visit = 0; visit < 2; ++visit) {
    level.Add(R"({"name": "endings", "components": [
    {"type": "EndingAchievement", "isNormalEnding": true}, {"type": "EndingAchievement", "isNormalEnding": false}]})",
              {});
    level.Run(0.1f);
    EXPECT_THAT(shown, ElementsAre("Story_ForgeYourOwnPath1"));
  }
}

// Coins that hang in the air count, too, and so does the last piece when she left before she took its coin.
TEST_F(AchievementsTest, EveryPieceOfASlateCounts) {
  using enum RedcoinCollectedSlateIds;
  Level level({"0..1..", "######"});
  level.AddHeroine('0');
  SaveGame::UpdateStageCollectedSlateIdData(S1_1, std::vector{Stage1_1});
  level.Add(R"({"template": "_prefabs/_pickups/redcoinStatic",
                "components": [{"type": "RedcoinStaticPickup", "redcoinCollectedSlateId": "Stage1_1"}]})",
            level.At('1'));
  level.Drag(0.5f, 1);
  EXPECT_EQ(Stored("Story_LoreMaster"), 1);
  SaveGame::UpdateStageCollectedSlateIdData(S1_2, std::vector{Stage1_2});
  AchievementsManager::TempleStarted();
  EXPECT_EQ(Stored("Story_LoreMaster"), 2);
  SaveGame::UpdateStageCollectedSlateIdData(S1_3, std::vector{Stage1_3ChallengeBronze});
  PlayIn(S1_3);
  EXPECT_EQ(Stored("Endless_Lvl2_SunkenTreasure"), 1);
}

TEST_F(AchievementsTest, PotsCountInTheRunAndForEver) {
  Level level({"..........", "..........", "..........", "..........", "0..1..2...", "##########"});
  Heroine& heroine = level.AddHeroine('0');
  Object* pots[] = {&level.Add("_prefabs/_enemies/vase", level.At('1')),
                    &level.Add("_prefabs/_enemies/vase", level.At('2'))};
  level.Run(0.1f);
  for (Object* pot : pots) {  // each in a run of its own
    PlayIn(S1_6);
    heroine.MoveToPosition(pot->Position() + Vector3(0, 1.5f, 0));
    level.Run(2);
  }
  EXPECT_EQ(Stored("Endless_Lvl5_Potter"), 1);
  EXPECT_EQ(Stored("Endless_Lvl5_MasterOfDisaster"), 2);
}

TEST_F(AchievementsTest, FallsAddUpAcrossStages) {
  constexpr size_t width = 41, middle = 20;
  std::vector<std::string> rows(12, std::string(width, '.'));
  rows.front()[middle] = '1';
  rows.back()[middle] = '0';
  rows.emplace_back(width, '#');
  Level level(rows);
  Heroine& heroine = level.AddHeroine('0');
  level.Run(0.5f);
  AchievementsSystem::UpdateAchievementValue("Story_TakingFlight", 100);
  AchievementsManager::TempleStarted();
  float height = level.At('1').y - heroine.object().Position().y;
  for (bool turnsRound : {false, true}) {
    heroine.MoveToPosition(level.At('1'));
    level.Run(0.2f);
    if (turnsRound) level.Drag(-0.3f, 0.1f);
    level.Run(2);
  }
  EXPECT_NEAR(static_cast<float>(Stored("Story_TakingFlight")), 100 + 2 * height, 1.5f);
}

TEST_F(AchievementsTest, FallsFromFloorToFloorCount) {
  EndlessRun run(7);
  run.WakeUp();
  int before = Stored("Endless_FreeFalling");
  run.FallToNextFloor();
  ASSERT_TRUE(run.RunUntil(10, [&] { return run.Heroine().IsOnTheFloor(); }));
  EXPECT_GT(Stored("Endless_FreeFalling") - before, 20);
}

TEST_F(AchievementsTest, PearlsCountByPlaceAndSpeed) {
  Level level({".....", "0....", "..1..", "#####"});
  level.AddHeroine('0');
  Pooling::Instance()->Spawn<AnimatedPickup>(Pooling::Prefab::PearlStatic, level.At('1'));
  level.Drag(0.5f, 0.5f);
  level.Run(0.2f);
  EXPECT_EQ(Stored("Story_TreasureHoarder"), 1);

  PlayIn(S1_2);
  auto quick = [] { return Stored("Endless_LightOnHerFeet"); };  // 200 in 60 s, 500 in 120 s, 1000 in 180 s
  GameTime::time = 61;
  CurrentGameData::SetPearls(499);
  EXPECT_EQ(quick(), 0) << "too late for the first";
  CurrentGameData::SetPearls(500);
  EXPECT_EQ(quick(), 2);
  GameTime::time = 181;
  CurrentGameData::SetPearls(1000);
  EXPECT_EQ(quick(), 2);
  EXPECT_EQ(Stored("Endless_BuildingTheBank"), 999);
  EXPECT_EQ(Stored("Story_TreasureHoarder"), 1);
}

// One place a day: each run sets its own times, and they are forgotten when the game is closed.
TEST_F(AchievementsTest, GoldMedalsOfTheFloorsAddUpOverDays) {
  Level level({"..."});
  for (StageNames biome : CleanLevelLoader::endlessBiomes) {
    PlayIn(biome);
    SaveGame::GetLevelGenerationData().UpdateBiomeData(10000, 10, 150, 300, biome);
    const GeneratedStageInfo before = GeneratedStageInfos::GetGeneratedStageInfo(biome);
    GeneratedStageInfo today = before;
    today.TimeMedalScores = {0, 300, 250, 200};
    GeneratedStageInfos::SetGeneratedStageInfo(biome, today);
    AchievementsManager::DungeonGoldMedalsAchievements();
    GeneratedStageInfos::SetGeneratedStageInfo(biome, before);
  }
  EXPECT_EQ(Stored("Endless_GoldenGoddess"), 15);
}

TEST_F(AchievementsTest, StagesRewardTheBestRun) {
  Level level({"..."});
  auto finish = [](int pearls, int deaths) {
    CurrentGameData::SetPearls(pearls);
    CurrentGameData::SetDeaths(deaths);
    SaveGame::UpdateStageData(S1_2, SaveGame::StageData::States::Completed, pearls, 90, deaths);
    AchievementsManager::StoryLevelCompleted(S1_2);
    AchievementsManager::StoryGoldMedalsAchievements();
    return Stored("Story_Lvl2_FancyFootwork");
  };
  EXPECT_EQ(finish(499, 0), 0);
  EXPECT_EQ(finish(1000, 1), 2) << "the last tier is for a run without deaths";
  EXPECT_EQ(finish(600, 0), 2);
  EXPECT_EQ(finish(1000, 0), 3);
  EXPECT_EQ(Stored("Story_GoldenPrincess"), 3) << "pearls, time and deaths";
  EXPECT_EQ(Stored("Story_Untouchable"), 0);
  for (StageNames stage : {S1_3, S1_4, S1_5, S1_6})
    SaveGame::UpdateStageData(stage, SaveGame::StageData::States::Completed, 0, 1000, 0);
  finish(0, 9);
  EXPECT_EQ(Stored("Story_Untouchable"), 1);
}
