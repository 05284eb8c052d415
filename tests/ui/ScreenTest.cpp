#include "ui/pages/UIScreen.h"

#include <gmock/gmock.h>

#include "camera/Bump.h"
#include "engine/device/Screen.h"
#include "engine/graphics/Camera.h"
#include "engine/input/Input.h"
#include "kit/GameTime.h"
#include "stage/CurrentGameData.h"
#include "support/Level.h"
#include "support/Logged.h"
#include "ui/pages/TakenScreen.h"
#include "ui/pages/UIScreenRoot.h"
#include "ui/play/UIGearButton.h"
#include "ui/results/UIPopupSlateCollected.h"

using VexaUI::TakenScreen, VexaUI::UIScreen, VexaUI::UIScreenRoot;

TEST(UIScreen, PausesTheGameWhileItIsOpenAndResumesItWithoutAJump) {
  Level level({"..1..", ".....", "#####"});
  auto& page = engine::Scenes::New("page")->Add<UIScreen>();
  page.OpenScreen();
  EXPECT_FALSE(page.TakesAnswers()) << "the second of two taps";
  level.Run(1);
  EXPECT_TRUE(page.TakesAnswers());
  EXPECT_TRUE(UIScreenRoot::IsPointerInsideUI());
  EXPECT_EQ(GameTime::deltaTime, 0);
  float time = GameTime::time;
  page.CloseScreen();
  for (int frame = 0; frame < 60; ++frame) {
    level.Run(level.frame);
    EXPECT_LT(GameTime::deltaTime, 1.5f * level.frame);
  }
  EXPECT_NEAR(GameTime::time, time + 0.75f, 0.05f);
  EXPECT_FALSE(page.object().IsActive());
  EXPECT_FALSE(UIScreenRoot::IsPointerInsideUI());
}

TEST(UIScreen, TheViewBehindItDoesNotShake) {
  Level level({"..1..", ".....", "#####"});
  auto& page = engine::Scenes::New("page")->Add<UIScreen>();
  const Object& camera = engine::Camera::Main()->object();
  Vector3 rest = camera.Position();
  Bump::OfMainCamera()->AddBump(1, 1);
  level.Run(0.1f);
  EXPECT_NE(camera.Position(), rest);
  page.OpenScreen();
  level.Run(0.1f);
  EXPECT_EQ(camera.Position(), rest);
  page.CloseScreen();
  level.Run(0.1f);
  EXPECT_NE(camera.Position(), rest);
}

TEST(UIScreen, AFingerThatStillDragsDoesNotMoveHerBelowIt) {
  Level level({"............", "......1.....", "############"});
  Heroine& heroine = level.AddHeroine('1');
  auto& page = *UIScreenRoot::Only<UIScreen>("popupInfo");
  level.Run(0.5f);
  Vector2 screen(engine::Screen::Width(), engine::Screen::Height());
  engine::Input::FingerDown(0, screen * 0.3f);
  level.Run(0.1f);
  page.OpenScreen();
  level.Run(1);
  float x = heroine.object().Position().x;
  for (float at = 0.3f; at < 0.9f; at += 0.05f) engine::Input::FingerMove(0, screen * at), level.Run(level.frame);
  EXPECT_EQ(heroine.object().Position().x, x);
  engine::Input::FingerUp(0);
  page.CloseScreen();
  level.Run(1);
  level.Drag(0.5f, 0.3f);
  EXPECT_NE(heroine.object().Position().x, x);
}

TEST(UIPopupSlateCollected, StaysUntilTheStoneInTheCornerClosesIt) {
  Level level({"..1..", ".....", "#####"});
  Logged noStage;  // whose pieces could be counted
  VexaUI::UIPopupSlateCollected::OpenScreen(RedcoinCollectedSlateIds::Stage1_1, {});
  auto& popup = *UIScreenRoot::Only<VexaUI::UIPopupSlateCollected>("slateCollected");
  level.Run(3);
  level.Drag(0.5f, 0.3f);
  level.Run(1);
  EXPECT_TRUE(popup.IsOpen());
  VexaUI::UIGearButton::Instance()->object().Send("OnButtonPressed");
  level.Run(1);
  EXPECT_FALSE(popup.object().IsActive());
}

TEST(UIScreen, AMissingPageIsReportedAndShowsNothing) {
  Level level({"#####"});
  Logged logged;
  EXPECT_EQ(UIScreenRoot::Only<UIScreen>("nowhere"), nullptr);
  EXPECT_THAT(logged.Lines(), testing::Contains(testing::HasSubstr("nowhere")));
}

TEST(TakenScreen, ReturnsEachPartOnceItsLastHolderIsGone) {
  Level level({"..1..", ".....", "#####"});
  Heroine& heroine = level.AddHeroine('1');
  ASSERT_TRUE(CurrentGameData::HasStartedCountingTime());
  TakenScreen coin;
  {
    TakenScreen lift;
    lift.Take(TakenScreen::Borders | TakenScreen::Steering);
    coin.Take(TakenScreen::Borders | TakenScreen::RunClock);
    float x = heroine.object().Position().x;
    level.Drag(0.5f, 0.3f);
    EXPECT_EQ(heroine.object().Position().x, x);
  }
  EXPECT_FALSE(TakenScreen::Has(TakenScreen::Steering));
  EXPECT_TRUE(TakenScreen::Has(TakenScreen::Borders));
  EXPECT_FALSE(CurrentGameData::HasStartedCountingTime());
  coin.GiveBack();
  EXPECT_FALSE(TakenScreen::Has(TakenScreen::Borders));
  EXPECT_TRUE(CurrentGameData::HasStartedCountingTime());
}
