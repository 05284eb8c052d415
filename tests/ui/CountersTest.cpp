#include <gtest/gtest.h>

#include "engine/interface/Canvas.h"
#include "engine/scene/Templates.h"
#include "engine/text/Text.h"
#include "services/AchievementsSystem.h"
#include "services/SaveGame.h"
#include "stage/CurrentGameData.h"
#include "support/Player.h"
#include "ui/boards/UIAchievementNotification.h"
#include "ui/pages/TakenScreen.h"
#include "ui/pages/UISaveNotification.h"
#include "ui/play/UIGameHudStats.h"

using enum CleanLevelLoader::StageNames;

namespace {

struct Counter {
  engine::Object* object;
  explicit Counter(const char* name) : object(engine::Scenes::Find("gameHud")->Child(name)) {}
  bool IsSeen() const { return object->Require<engine::CanvasGroup>().alpha > 0.5f; }
  std::string Text() const { return object->Child("value")->Require<engine::Text>().Get(); }
};

}  // namespace

TEST(Counters, ShowTargetsThenWhatHappens) {
  SaveGame::Clear();
  SaveGame::UpdateStageData(S1_1, SaveGame::StageData::States::Completed, 350, 200, 0);
  CurrentGameData::SetPearls(500);  // in another part of the stage
  Player player("1-1", "counters", Player::Pictures::No);
  Counter pearls("pearls"), time("time"), deaths("deaths");
  EXPECT_TRUE(pearls.IsSeen() && time.IsSeen());
  EXPECT_EQ(pearls.Text(), "600") << "silver comes next";
  EXPECT_FALSE(deaths.object->IsActive()) << "nobody counts them in the first stage";
  CurrentGameData::SetPearls(503);
  player.Wait(0.5f);
  EXPECT_EQ(pearls.Text(), "503");
  EXPECT_EQ(pearls.object->Child("difference")->Require<engine::Text>().Get(), "+3");
  EXPECT_TRUE(pearls.IsSeen());
  EXPECT_FALSE(time.IsSeen());
  player.Wait(3);
  EXPECT_TRUE(time.IsSeen()) << "while she rests";
  CurrentGameData::SetPearls(506);
  for (int frame = 0; frame < 20; ++frame) player.Drag(-1);
  EXPECT_FALSE(pearls.IsSeen() || time.IsSeen()) << "all leave together when she sets out";
  player.Wait(3);
  VexaUI::TakenScreen scene;
  scene.Take(VexaUI::TakenScreen::Counters);
  player.Wait(0.5f);
  EXPECT_FALSE(pearls.IsSeen() || time.IsSeen());
  CurrentGameData::Clear();
}

TEST(Counters, KeepTheirTargetsUntilTheyHaveFaded) {
  SaveGame::Clear();
  SaveGame::UpdateStageData(S1_1, SaveGame::StageData::States::Completed, 350, 200, 0);
  Player player("1-1", "counters", Player::Pictures::No);
  Counter time("time");
  ASSERT_TRUE(player.Wait(8, [&] { return !time.IsSeen(); }));
  EXPECT_EQ(time.Text(), "02:00");
}

TEST(Counters, ShowHerBestOnTheFloorsUntilTheNextOne) {
  SaveGame::Clear();
  SaveGame::LevelGenerationData& floors = SaveGame::GetLevelGenerationData();
  floors.UpdateBiomeData(12345, 17, 65, 100, floors.activeBiomeStageName);
  Player player("1-7", "best floors", Player::Pictures::No);
  Counter pearls("pearls"), reached("floors");
  UIGameHudStats::ShowGeneratedStageStats();
  player.Wait(0.5f);
  EXPECT_EQ(pearls.Text(), "12,345");
  const engine::Object& figure = *pearls.object->Child("value");
  EXPECT_LT(figure.Require<engine::Text>().Measure(0).x, figure.Require<engine::Element>().Size().x) << "on one line";
  EXPECT_EQ(reached.Text(), "17");
  UIGameHudStats::SetFloor(2);
  EXPECT_EQ(reached.Text(), "2");
  EXPECT_NE(pearls.Text(), "12,345");

  Achievements::AchievementsSystem::Increment("Story_TakingFlight", 700, false);
  VexaUI::UISaveNotification::Show(0, 1);
  player.Wait(1);
  ASSERT_TRUE(VexaUI::UIAchievementNotification::IsShowing());
  auto& plate = engine::Scenes::Find("achievementNotification")->Child("card")->Require<engine::Element>();
  EXPECT_TRUE(reached.IsSeen());
  EXPECT_GT(plate.FromWorld(reached.object->Position()).y, plate.Area().Max().y) << "a new trophy hides no figures";
  auto& saved = engine::Scenes::Find("saveNotification")->Child("banner")->Require<engine::Element>();
  EXPECT_LT(plate.FromWorld(saved.object().Position()).y + saved.Area().Max().y, plate.Area().min.y)
      << "nor does the sign of a saved game hide the trophy";
  CurrentGameData::Clear();
}
