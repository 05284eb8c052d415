#include "hub/slates/StorySlateTouch.h"

#include <gtest/gtest.h>

#include "engine/device/Screen.h"
#include "engine/input/Input.h"
#include "kit/GameTime.h"
#include "support/SteppedByHand.h"

using namespace engine;

namespace {

/// A picture that may be pushed 2 units to each side, and fingers that work at some rate of frames.
struct Table : SteppedByHand {
  Camera& camera = Scenes::New("camera")->Add<Camera>();
  StorySlateTouch touch{camera};
  StorySlateTouch::Limits limits{{-2, 0}, {2, 0}};

  explicit Table(float rate) { frame = 1 / rate; }

  void Step() {
    Frames::Run(frame);
    GameTime::guiDeltaTime = frame;
    Vector2 before = touch.place;
    touch.Update(limits, false);
    furthestStep = std::max(furthestStep, glm::distance(before, touch.place) / frame);
  }
  void Wait(float seconds) {
    for (float passed = 0; passed < seconds; passed += frame) Step();
  }
  void Move(int finger, Vector2 from, Vector2 to, float seconds) {
    Vector2 screen(Screen::Width(), Screen::Height());
    Input::FingerDown(finger, from * screen);
    for (float passed = 0; passed < seconds; passed += frame) {
      Step();
      Input::FingerMove(finger, glm::mix(from, to, std::min(1.0f, (passed + frame) / seconds)) * screen);
    }
    Step();
  }
  void LetGo(int finger) {
    Input::FingerUp(finger);
    Step();
  }

  float furthestStep = 0;  // units a second
};

}  // namespace

TEST(StorySlateTouch, SwingsAndComesToRestAlikeAtAnyRateOfFrames) {
  for (float rate : {30.0f, 60.0f, 120.0f}) {
    SCOPED_TRACE(rate);
    Table table(rate);
    float width = table.camera.View().Size().x;
    table.Move(0, {0.5f, 0.5f}, {0.5f + 1 / width, 0.5f}, 0.5f);
    EXPECT_NEAR(table.touch.place.x, 1, 0.1f) << "it follows the finger";
    table.Wait(0.5f);
    table.LetGo(0);
    EXPECT_NEAR(table.touch.place.x, 1, 0.1f) << "a finger that rested gives it no swing";

    table.Move(0, {0.2f, 0.5f}, {0.9f, 0.5f}, 0.4f);
    EXPECT_GT(table.touch.place.x, 2.2f) << "it gives at its edge";
    table.LetGo(0);
    EXPECT_GT(table.touch.LetGoBeyond().x, 0.3f * width);
    table.Wait(2);
    EXPECT_NEAR(table.touch.place.x, 2, 0.05f);
  }
}

TEST(StorySlateTouch, NeverJumpsWhenFingersComeAndGo) {
  Table table(60);
  table.Move(0, {0.4f, 0.5f}, {0.45f, 0.5f}, 0.3f);
  table.Move(1, {0.6f, 0.7f}, {0.7f, 0.8f}, 0.3f);
  EXPECT_GT(table.camera.zoom, table.camera.StartZoom());
  table.furthestStep = 0;
  table.LetGo(0);
  table.Wait(0.2f);
  table.LetGo(1);
  EXPECT_LT(table.furthestStep, 12);
}
