#include <gtest/gtest.h>

#include "engine/device/Device.h"
#include "heroine/Heroine.h"
#include "kit/GameTime.h"
#include "services/GameSettings.h"
#include "services/SaveGame.h"
#include "support/Player.h"
#include "ui/pages/UIScreen.h"
#include "ui/play/UIGearButton.h"

using GameServices::GameSettings;
using VexaUI::UIGearButton, VexaUI::UIGearButtonState, VexaUI::UIScreen;

namespace {

constexpr const char *gear = "gearButton/reach", *controls = "menuControls/page/content/",
                     *settings = "menuSettings/page/content/";

std::string In(const char* page, const char* element) { return std::string(page) + element; }

}  // namespace

// From the first picture through all pages and settings into play, with one finger.
TEST(Journey, ThroughTheMenu) {
  SaveGame::Clear();
  GameSettings::Instance() = {};
  Player player("UI_SplashScreen", "menu");
  ASSERT_TRUE(player.Wait(15, [] { return engine::Scenes::ActiveName() == "UI_PreGameMenu"; }));
  player.Wait(3);
  ASSERT_TRUE(player.Press(gear));
  player.Wait(1);
  EXPECT_TRUE(player.Press(In(settings, "music/slider/way")));
  EXPECT_NEAR(GameSettings::Instance().MusicVolume, 0.5f, 0.1f);
  EXPECT_TRUE(player.Press(gear));
  player.Wait(1);
  EXPECT_FALSE(UIScreen::IsAnyOpen());

  player.Swipe({0.3f, 0.4f}, {0.7f, 0.4f}, 0.3f);
  ASSERT_TRUE(player.ArrivesIn("1-0"));
  ASSERT_TRUE(player.Wait(20, [] { return UIGearButton::State() == UIGearButtonState::Gear; }));
  player.Wait(1);
  ASSERT_TRUE(player.Press(gear));
  player.Wait(1);
  EXPECT_EQ(GameTime::timeScale, 0);
  EXPECT_TRUE(player.Press(In(controls, "mirrored")));
  EXPECT_TRUE(player.Press(In(controls, "vibration")));
  EXPECT_TRUE(player.Press(In(controls, "speed/slider/way")));
  EXPECT_FALSE(GameSettings::Instance().InvertControls);
  EXPECT_FALSE(GameSettings::Instance().IsVibrationsEnabled);
  EXPECT_NEAR(GameSettings::Instance().MoveSpeed, 2, 0.4f);
  EXPECT_TRUE(player.Press("tabBar/tabs/settings"));
  player.Wait(1);
  EXPECT_TRUE(player.Press(In(settings, "sounds/slider/way")));
  EXPECT_NEAR(GameSettings::Instance().SfxVolume, 0.5f, 0.1f);
  EXPECT_TRUE(player.Press(In(settings, "buttons/reset")));
  player.Wait(1);
  EXPECT_TRUE(player.Press("popupChoice/page/content/answers/choice2")) << "keeps everything";
  player.Wait(1);
  EXPECT_TRUE(player.Press(gear));
  player.Wait(1);
  EXPECT_FALSE(UIScreen::IsAnyOpen());
  EXPECT_EQ(GameTime::timeScale, 1);
  EXPECT_EQ(UIGearButton::State(), UIGearButtonState::Gear);

  engine::Device::onBackground();  // the phone rings
  player.Wait(1);
  EXPECT_TRUE(UIScreen::IsAnyOpen());
  GameSettings::Instance() = {};
}
