#include "hub/slates/MouseControls.h"

#include <gtest/gtest.h>

#include "engine/device/Screen.h"
#include "engine/input/Input.h"
#include "kit/GameTime.h"
#include "kit/MiscMethods.h"
#include "support/SteppedByHand.h"

using namespace engine;

namespace {

/// A slate as wide as four fifths of the view, with the curves of the game, and fingers to move it, at a given frame
/// rate.
struct Table : SteppedByHand {
  Camera& camera = *SlateCamera();
  MouseControls::Curves curves;
  MouseControls controls{camera, curves};
  float width = camera.View().Size().x;
  float slack = 0.1f * width;  // to each side

  static Camera* SlateCamera() {
    auto& camera = Scenes::New("camera")->Add<Camera>();
    MiscMethods::SetCameraScale(camera, MiscMethods::CameraTypes::Slates);
    camera.UpdateMatrix();
    return &camera;
  }

  explicit Table(float rate) {
    frame = 1 / rate;
    curves.releaseInsideAnimationCurve = Curve({{0, 0, 3, 3}, {1, 1, 0, 0}});
    curves.releaseToPositionAnimationCurve = Curve({{0, 0, 2, 2}, {1, 1, 0, 0}});
    curves.releaseToPositionReboundAnimationCurve = Curve({{0, 0, 3, 3}, {0.3f, 0.12f, 0, 0}, {1, 0, 0, 0}});
    curves.overflowPositionDampCurve = Curve({{0, 0, 1, 1}, {1, 0.5f, 0, 0}});
  }

  Box Slate() const {
    Box view = camera.View();
    return {Vector3(controls.place, 0) + view.center, view.Size() * 0.8f};
  }
  void Step() {
    Frames::Run(frame);
    GameTime::guiTime += frame;
    Vector2 before = controls.place;
    controls.Update(Slate(), false);
    furthestStep = std::max(furthestStep, glm::distance(before, controls.place) / frame);
    furthest = std::max(furthest, controls.place.x);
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
  float furthest = 0;
};

}  // namespace

TEST(MouseControls, DragFlingAndReboundAlikeAtAnyFrameRate) {
  for (float rate : {30.0f, 60.0f, 120.0f}) {
    SCOPED_TRACE(rate);
    Table table(rate);
    table.Move(0, {0.5f, 0.5f}, {0.55f, 0.5f}, 0.5f);
    EXPECT_NEAR(table.controls.place.x, 0.05f * table.width, 0.01f) << "it follows the finger";
    table.Wait(0.5f);
    table.LetGo(0);
    table.Wait(1);
    EXPECT_NEAR(table.controls.place.x, 0.05f * table.width, 0.01f) << "a finger that rested gives it no swing";

    table.Move(0, {0.5f, 0.5f}, {0.4f, 0.5f}, 0.3f);
    float letGoAt = table.controls.place.x;
    table.LetGo(0);
    table.Wait(3);
    EXPECT_LT(table.controls.place.x, letGoAt - 0.2f) << "it slides on";
    EXPECT_GE(table.controls.place.x, -table.slack - 0.01f);

    table.furthest = 0;
    table.Move(0, {0.5f, 0.5f}, {0.64f, 0.5f}, 0.1f);
    table.LetGo(0);
    table.Wait(4);
    EXPECT_GT(table.furthest, table.slack + 0.05f) << "it overshoots its limit";
    EXPECT_NEAR(table.controls.place.x, table.slack, 0.01f) << "and comes back to it";
  }
}

TEST(MouseControls, LeadToTheNextSlateOnlyAfterALongPull) {
  struct Case {
    float to, seconds;
    int swiped;
  };
  for (auto [to, seconds, swiped] : {Case{0.2f, 0.6f, 0}, {-0.1f, 0.6f, 1}, {1.1f, 0.6f, -1}, {0.2f, 0.1f, 0}}) {
    SCOPED_TRACE(testing::Message() << to << " in " << seconds << " s");
    Table table(60);
    table.Move(0, {0.5f, 0.5f}, {to, 0.5f}, seconds);
    EXPECT_LT(std::abs(table.controls.place.x), std::abs(to - 0.5f) * table.width) << "it resists";
    table.LetGo(0);
    EXPECT_EQ(table.controls.Swiped(), swiped);
    table.Move(0, {0.5f, 0.5f}, {0.5f, 0.5f}, 0.05f);  // caught on its way back
    table.LetGo(0);
    EXPECT_EQ(table.controls.Swiped(), 0);
    table.Wait(1);
    EXPECT_NEAR(std::abs(table.controls.place.x), table.slack, 0.01f);
  }
}

// A second click on an arrow once left the next slate in a corner.
TEST(MouseControls, BringASlateToTheMiddleThatWasTouchedOnItsWay) {
  for (float after : {0.1f, 0.3f, 0.5f}) {
    SCOPED_TRACE(after);
    Table table(60);
    table.controls.place = {table.width, table.width};
    table.controls.GoTo(table.Slate());
    table.Wait(after);
    table.Move(0, {0.5f, 0.5f}, {0.5f, 0.5f}, 0.05f);
    table.LetGo(0);
    table.Wait(1);
    EXPECT_LT(glm::length(table.controls.place), 0.01f);
  }
}

TEST(MouseControls, NeverJumpWhenFingersComeAndGo) {
  Table table(60);
  table.Move(0, {0.4f, 0.5f}, {0.45f, 0.5f}, 0.3f);
  table.Move(1, {0.6f, 0.7f}, {0.7f, 0.8f}, 0.3f);
  EXPECT_GT(table.camera.zoom, table.camera.StartZoom());
  table.furthestStep = 0;
  table.Move(2, {0.2f, 0.2f}, {0.2f, 0.2f}, 0.1f);  // a third one has no hold until another one goes
  float zoom = table.camera.zoom;
  table.LetGo(0);
  EXPECT_EQ(table.camera.zoom, zoom);
  table.Wait(0.2f);
  table.LetGo(1);
  EXPECT_LT(table.furthestStep, 12);
}

TEST(MouseControls, ZoomBackAtOnceWhenFingersTurnRoundAtALimit) {
  Table table(60);
  table.Move(0, {0.4f, 0.5f}, {0.4f, 0.5f}, 0.1f);
  table.Move(1, {0.9f, 0.5f}, {0.5f, 0.5f}, 0.3f);
  EXPECT_EQ(table.camera.zoom, table.camera.StartZoom());
  table.Move(1, {0.5f, 0.5f}, {0.7f, 0.5f}, 0.3f);
  EXPECT_GT(table.camera.zoom, table.camera.StartZoom());
}
