#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/text/Text.h"
#include "services/AchievementsSystem.h"
#include "services/SaveGame.h"
#include "services/SaveGameManager.h"
#include "support/Level.h"
#include "ui/boards/UIAchievementNotification.h"
#include "ui/boards/UIAchievements.h"
#include "ui/pages/UIScreenRoot.h"

using VexaUI::UIAchievementNotification, VexaUI::UIScreenRoot;

TEST(UIAchievementNotification, ComesAtOnceAndShowsHerProgress) {
  Level level({"#####"});
  SaveGame::Clear();
  UIScreenRoot::Only<VexaUI::UIScreen>("popupInfo");  // the scene has an interface from now on
  Achievements::AchievementsSystem::Increment("Story_TakingFlight", 700, false);
  EXPECT_TRUE(UIAchievementNotification::IsShowing());
  level.Run(5);
  EXPECT_FALSE(UIAchievementNotification::IsShowing());

  Achievements::Achievement fall = *Achievements::AchievementsSystem::GetAchievement("Story_TakingFlight");
  fall.StatDescription = "{value} m so far";
  UIAchievementNotification& banner = *UIAchievementNotification::Instance();
  banner.ShowStatistic(fall);
  EXPECT_EQ(banner.object().Get<engine::Text>("card/title")->Get(), "700 m so far");
  level.Run(5);
  EXPECT_FALSE(UIAchievementNotification::IsShowing());
}

// "Pearls collected: 2,000" was taken for what she has.
TEST(UIAchievementDetails, TellsHowFarSheIs) {
  Level level({"#####"});
  UIScreenRoot::Only<VexaUI::UIScreen>("popupInfo");
  struct {
    const char* id;
    int value;
    const char* shown;
  } trophies[] = {{"Story_TreasureHoarder", 1227, "1,227/2,000"},
                  {"Story_TreasureHoarder", 2001, "2,001/8,000"},
                  {"Story_TreasureHoarder", 20300, ">20,000"},
                  {"Endless_DungeonCrawler", 7, ">15"}};
  for (auto& [id, value, shown] : trophies) {
    SaveGame::Clear();
    GameServices::SaveGameManager::UpdateAchievement(id, value);
    auto& page = *VexaUI::UIAchievementDetails::Instance();
    page.OpenScreen(*Achievements::AchievementsSystem::GetAchievement(id));
    EXPECT_THAT(page.object().Child("page/content/todo")->Require<engine::Text>().Get(), testing::HasSubstr(shown));
    page.CloseScreen();
  }
}
