#include "engine/device/Screen.h"
#include "engine/input/Input.h"
#include "heroine/Controls.h"
#include "heroine/MainCharacterMove.h"
#include "support/Level.h"
#include "support/TestScene.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

const std::vector<std::string> plain = {std::string(100, '.'), std::string(100, '.'), "....1" + std::string(95, '.'),
                                        std::string(100, '#')};

const std::string& ClipOf(const MainCharacterMove& heroine) {
  return heroine.object().Child("sprite")->Require<SpriteAnimator>().Current()->name;
}

}  // namespace

TEST(Steering, SwipeAfterSwipeCarriesHerEquallyFarAtAnyFrameRate) {
  constexpr float share = 0.5f, time = 0.3f;
  for (float pause : {2 / 30.0f, 0.2f}) {
    float distance = 0;
    for (float frameRate : {60.0f, 30.0f, 120.0f}) {
      SCOPED_TRACE(std::to_string(frameRate) + " frames a second, pause " + std::to_string(pause));
      Level level(plain);
      auto& heroine = level.AddHeroine<MainCharacterMove>('1');
      level.frame = 1 / frameRate;
      auto x = [&] { return heroine.object().Position().x; };
      float start = x(), before = start;
      level.Drag(share, time);
      for (int swipe = 0; swipe < 3; ++swipe) {
        level.Run(pause - 2 * level.frame);  // it takes a frame to lift and one to touch
        before = x();
        level.Drag(share, time, [&] {
          EXPECT_GE(x(), std::exchange(before, x()));
          EXPECT_NE(ClipOf(heroine), "standing");
        });
      }
      level.Run(2);
      if (distance == 0) distance = x() - start;
      EXPECT_NEAR((x() - start) / distance, 1, 0.03f);
    }
  }
}

TEST(Steering, ARestingFingerStopsHer) {
  Level level(plain);
  auto& heroine = level.AddHeroine<MainCharacterMove>('1');
  for (int swipe = 0; swipe < 3; ++swipe) level.Drag(0.6f, 0.2f);
  Input::FingerDown(0, {500, 500});
  level.Run(level.frame);
  float touched = heroine.object().Position().x;
  level.Run(1);
  EXPECT_NEAR(heroine.object().Position().x, touched, 0.01f);
}

TEST(Steering, AFingerThatOutlastsAScriptedWalkTakesOverWithoutAJump) {
  Level level(plain);
  auto& heroine = level.AddHeroine<MainCharacterMove>('1');
  float x = heroine.object().Position().x;
  level.Drag(0.2f, 1, [&, frames = 0]() mutable {
    if (++frames == 10) heroine.Controls().WalkForTime(1, 0.5f);
    EXPECT_LT(std::abs(heroine.object().Position().x - x), 0.3f);
    x = heroine.object().Position().x;
  });
}

TEST(Steering, ATapFreesHerOnceSheHasLandedFromAPortal) {
  TestScene scene("sandbox");
  MainCharacterMove& heroine = *MainCharacterMove::Instance();
  auto swipe = [&] {
    float x = heroine.object().Position().x;
    for (float finger = 300; finger < 700; finger += 20) {
      Input::FingerMove(0, {finger, 500});
      scene.Run(scene.frame);
    }
    Input::FingerUp(0);
    return heroine.object().Position().x - x;
  };
  Input::FingerDown(0, {300, 500});
  ASSERT_TRUE(scene.RunUntil(10, [&] { return heroine.IsOnTheFloor(); }));
  EXPECT_EQ(swipe(), 0);
  scene.Run(scene.frame);
  Input::FingerDown(0, {300, 500});
  EXPECT_GT(swipe(), 1);
}

TEST(Steering, ThePointerIsSmoothedAsMuchAsAsked) {
  constexpr float frame = 1 / 60.0f, jump = 100;
  KalmanFilter filter(0, 1, 0.014f, 0.066f);
  for (int i = 0; i < 60; ++i) filter.update(0, frame);
  KalmanFilter smoother = filter;
  smoother.R *= 10;
  float followed = filter.update(jump, frame);
  EXPECT_LT(followed, jump);
  EXPECT_LT(smoother.update(jump, frame), followed);
  filter.SetEnabled(false);
  filter.SetEnabled(true);
  EXPECT_EQ(filter.update(jump, frame), jump) << "it starts afresh";
}

TEST(Steering, AKnobStepsThroughThePage) {
  using enum BaseControls::NextGuiControlSides;
  Level level(plain);
  SpinnerControls knob;
  knob.Start();
  EXPECT_FALSE(knob.Filter());
  auto turn = [&](float pixels) {  // 100 make a step
    Input::Turn(pixels);
    level.Run(level.frame);
    knob.Update();
  };
  turn(250);
  EXPECT_EQ(knob.NextGuiControlSide(), Next);
  EXPECT_EQ(knob.NextGuiControlSide(), None);
  turn(-160);
  EXPECT_EQ(knob.NextGuiControlSide(), Previous);
  turn(-50);
  EXPECT_EQ(knob.NextGuiControlSide(), None);
  turn(-50);
  knob.ResetNextGuiControlSide();
  EXPECT_EQ(knob.NextGuiControlSide(), None);
}

TEST(Steering, WideScreensNeedLongerSwipes) {
  Screen::Set(1080, 2340, 0);
  EXPECT_NEAR(TouchscreenControls::SensitivityScaleAccordingToScreenSize(), 1.3816f, 0.001f);
  Screen::Set(1963, 2340, 1000);
  EXPECT_NEAR(TouchscreenControls::SensitivityScaleAccordingToScreenSize(), 1.25f, 0.001f);
  Screen::Set(1080, 2340);
}
