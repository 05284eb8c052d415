#include "engine/input/Input.h"

#include <gtest/gtest.h>

#include "engine/device/Screen.h"
#include "engine/input/ScriptedFinger.h"
#include "engine/scene/Enum.h"

using namespace engine;

class InputTest : public testing::Test {
 protected:
  InputTest() { Input::Reset(); }
  ~InputTest() override { Input::Reset(); }

  /// The phases of this frame's touches, in their order: "Began 0, Moved 1".
  static std::string Next() {
    Input::BeginFrame();
    std::string all;
    for (const Touch& touch : Input::Touches())
      all += (all.empty() ? "" : ", ") + NameOf(touch.phase) + " " + std::to_string(touch.finger);
    return all;
  }
};

TEST_F(InputTest, AFingerDoesOneThingAFrame) {
  Input::FingerDown(0, {10, 20});
  Input::FingerUp(0);
  Input::FingerDown(0, {30, 20});
  EXPECT_EQ(Next(), "Began 0");
  EXPECT_TRUE(Input::WentDown(Input::Button::Primary) && Input::Held(Input::Button::Primary));
  EXPECT_EQ(Next(), "Ended 0");
  EXPECT_TRUE(Input::WentUp(Input::Button::Primary) && !Input::Held(Input::Button::Primary));
  EXPECT_EQ(Next(), "Began 0");
  EXPECT_EQ(Input::Pointer(), Vector2(30, 20));
  EXPECT_EQ(Next(), "Stationary 0");
}

TEST_F(InputTest, FingersKeepTheOrderOfTouchingAndTheirNumbers) {
  Input::FingerDown(1, {100, 0});
  EXPECT_EQ(Next(), "Began 1");
  Input::FingerDown(0, {0, 0});
  Input::FingerMove(1, {110, 0});
  Input::FingerMove(1, {120, 0});
  EXPECT_EQ(Next(), "Moved 1, Began 0");
  EXPECT_EQ(Input::Touches()[0].position, Vector2(120, 0));
  Input::FingerUp(1);
  Input::FingerMove(0, {20, 0});
  EXPECT_EQ(Next(), "Ended 1, Moved 0");
  EXPECT_EQ(Input::Pointer(), Vector2(20, 0));
  EXPECT_NEAR(Input::Axis("Mouse X"), 1, 1e-4f);
  EXPECT_EQ(Next(), "Stationary 0");
  EXPECT_EQ(Input::Axis("Mouse X"), 0);
}

TEST_F(InputTest, AScriptedFingerMovesAsWritten) {
  ScriptedFinger finger;
  EXPECT_EQ(finger.Read("# a drag\n1 down 0.5 0.5\n\n2 move 1 0.5 over 1\n4 up\n"), "");
  std::string phases;
  for (float time : {0.5f, 1.0f, 2.0f, 2.5f, 3.0f, 3.5f, 4.0f}) {
    finger.Play(time);
    phases += Next() + "|";
    if (time == 2.5f) {
      EXPECT_NEAR(Input::Pointer().x, Screen::Width() * 0.75f, 1);
    }
  }
  EXPECT_EQ(phases, "|Began 0|Stationary 0|Moved 0|Moved 0|Stationary 0|Ended 0|");
  EXPECT_EQ(finger.Read("5 down 0.5\n"), "line 1 makes no sense: 5 down 0.5");
}
