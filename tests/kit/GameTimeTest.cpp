#include "kit/GameTime.h"

#include <gtest/gtest.h>

#include "engine/time/Time.h"

namespace {

void Pass(float seconds) {
  for (int frame = 0; frame < static_cast<int>(seconds * 100 + 0.5f); ++frame) {
    engine::Time::BeginFrame(0.01f);
    GameTime::Update();
  }
}

}  // namespace

TEST(GameTime, APauseStopsTheGameClockButNotTheInterface) {
  engine::Time::StepByHand();
  GameTime::Start();
  Pass(1);
  EXPECT_NEAR(GameTime::time, 1, 1e-4f);
  GameTime::SetTimeScale(0);
  float interface = GameTime::guiTime;
  Pass(1);
  EXPECT_NEAR(GameTime::time, 1, 1e-4f);
  EXPECT_EQ(GameTime::deltaTime, 0);
  EXPECT_NEAR(GameTime::guiTime, interface + 1, 1e-4f);
  GameTime::SetTimeScale(1);
  Pass(0.01f);
  EXPECT_NEAR(GameTime::time, 1.01f, 1e-3f) << "goes on without a step";
}

TEST(GameTime, StepsEvenlyHoweverLongTheGameHasRun) {
  engine::Time::StepByHand();
  for (int second = 0; second < 20 * 3600; ++second)
    for (int part = 0; part < 10; ++part) engine::Time::BeginFrame(0.1f);
  GameTime::Start();
  for (int frame = 0; frame < 100; ++frame) {
    float before = GameTime::time;
    Pass(0.01f);
    EXPECT_NEAR(GameTime::time - before, 0.01f, 1e-5f);
    EXPECT_NEAR(GameTime::guiDeltaTime, 0.01f, 1e-5f);
  }
}

TEST(GameTime, RampsSlowTheGameWithoutAJump) {
  engine::Time::StepByHand();
  GameTime::Start();
  Pass(2);
  GameTime::SetTimeScale(1, 0, 0.5f);
  Pass(3);
  EXPECT_NEAR(GameTime::time, 2.25f, 0.02f);
  GameTime::SetTimeScale(0, 1, 0.5f);
  Pass(0.5f);
  EXPECT_NEAR(GameTime::time, 2.5f, 0.02f);
  float before = GameTime::time;
  Pass(0.05f);
  EXPECT_NEAR(GameTime::time, before + 0.05f, 0.001f) << "back at full speed";
}
