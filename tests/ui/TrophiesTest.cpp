#include <gtest/gtest.h>

#include "engine/text/Text.h"
#include "services/AchievementsSystem.h"
#include "services/SaveGame.h"
#include "support/Level.h"
#include "ui/boards/UIAchievementNotification.h"
#include "ui/menu/UIInGameMenu.h"
#include "ui/pages/UIScreenRoot.h"

using VexaUI::UIAchievementNotification, VexaUI::UIScreenRoot;

TEST(UIAchievementNotification, WaitsWhileItWouldCoverAPageAndShowsHerProgress) {
  Level level({"#####"});
  SaveGame::Clear();
  UIScreenRoot::Only<VexaUI::UIScreen>("popupInfo");  // the scene has an interface from now on
  Achievements::AchievementsSystem::Increment("Story_TakingFlight", 700, false);
  level.Run(0.1f);
  VexaUI::UIInGameMenu& menu = *VexaUI::UIInGameMenu::Instance();
  menu.OpenScreen();
  EXPECT_FALSE(UIAchievementNotification::IsShowing());
  menu.CloseScreen();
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
