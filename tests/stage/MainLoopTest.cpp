#include "stage/MainLoop.h"

#include <gtest/gtest.h>

#include "engine/time/Time.h"
#include "kit/GameTime.h"

TEST(MainLoop, TheFirstFramesOfASceneDoNotReachTheGameClock) {
  engine::Time::StepByHand();
  GameTime::time = 5;  // of the scene before
  engine::Scenes::New("mainLoop")->Add<MainLoop>();
  for (int frame = 1; frame <= 10; ++frame) {
    engine::Frames::Run(0.1f);
    EXPECT_EQ(GameTime::time, 0);
    EXPECT_EQ(GameTime::deltaTime, 0);
  }
  engine::Frames::Run(0.02f);
  EXPECT_EQ(GameTime::time, 0);
  EXPECT_NEAR(GameTime::deltaTime, 0.02f, 1e-6f) << "it starts and steps in one frame";
  engine::Frames::Run(0.02f);
  EXPECT_NEAR(GameTime::time, 0.02f, 1e-5f);
  engine::Frames::Quit();
}
