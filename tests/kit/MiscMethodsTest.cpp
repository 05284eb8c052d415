#include "kit/MiscMethods.h"

#include <gtest/gtest.h>

#include "engine/device/Screen.h"

using engine::Vector3;

TEST(MiscMethods, CamerasShowWholePixels) {
  using enum MiscMethods::CameraTypes;
  struct {
    int width, height;
    MiscMethods::CameraTypes type;
    float expected;  // screen pixels for one of the game
  } cases[] = {
      {1080, 1920, Normal, 7},  // 6.96
      {1080, 2340, Slates, 3},  // 3.48
      {1920, 1080, Normal, 4},  // 4.5
      {1920, 1080, MainMenu, 0.9f}, {100, 200, Normal, 1},
  };
  for (auto& [width, height, type, expected] : cases) {
    engine::Screen::Set(width, height);
    auto& camera = engine::Scenes::New("camera")->Add<engine::Camera>();
    camera.zoom = 2;
    MiscMethods::SetCameraScale(camera, type);
    MiscMethods::SetCameraScale(camera, Beach);  // it has its view already
    EXPECT_NEAR(static_cast<float>(width) / (camera.View().Size().x * 20), expected, 1e-4f) << width;
    EXPECT_EQ(camera.zoom, 2);
  }
  engine::Screen::Set(1080, 2340);
  engine::Frames::Quit();
}

TEST(MiscMethods, PointsThatLeaveABoxReenterItOnTheOtherSide) {
  engine::Box box = engine::Box::Between({0, 0, 0}, {4, 2, 0});
  struct {
    Vector3 position, expected;
  } cases[] = {{{1, 1, 0}, {1, 1, 0}},
               {{5, 3, 0}, {0.01f, 3, 0}},  // one side at a time
               {{-1, 1, 0}, {3.99f, 1, 0}},
               {{1, -1, 0}, {1, 1.99f, 0}}};
  for (auto& [position, expected] : cases) {
    Vector3 wrapped = position;
    EXPECT_EQ(MiscMethods::WrapAroundBounds(wrapped, box), position != expected);
    EXPECT_NEAR(glm::distance(wrapped, expected), 0, 1e-5f);
  }
}

TEST(MiscMethods, NumbersKeepToTheirDigitsOrWrapRound) {
  EXPECT_EQ(MiscMethods::ClampToDigits(1234, 3), 999);
  EXPECT_EQ(MiscMethods::ClampToDigits(12, 3), 12);
  EXPECT_EQ(MiscMethods::ClampMinutesToDigits(7000, 2), 5999);
  EXPECT_EQ(MiscMethods::Repeat(1, 2, 5), 4);
  EXPECT_EQ(MiscMethods::Repeat(3, 0), 3);
  EXPECT_EQ(MiscMethods::ElementCountBetween(1, 8, 9), 2);
}

namespace {

struct Worker : engine::Component {};

engine::Routine CountTo(int last) {
  for (int i = 1; i <= last; ++i) co_yield i;
}

}  // namespace

TEST(MiscMethods, ARoutineKeepsItsLastResult) {
  auto& worker = engine::Scenes::New("worker")->Add<Worker>();
  MiscMethods::RoutineWithData counting(worker, CountTo(3));
  for (int frame = 0; counting.Routine().IsRunning() && frame < 10; ++frame) engine::Frames::Run(1 / 60.0f);
  ASSERT_TRUE(counting.Result().As<int>());
  EXPECT_EQ(*counting.Result().As<int>(), 3);
  engine::Frames::Quit();
}
