#include "objects/SwitchPlatform.h"

#include "character/MainCharacterMove.h"
#include "engine/time/Time.h"
#include "frame/CurrentGameData.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

struct SwitchPlatformTest : testing::Test {
  SwitchPlatformTest() {
    Time::StepByHand();
    CurrentGameData::Clear();
    Scenes::Load("objects");
    Run(0.2f);
    MainCharacterMove::Instance()->MoveToSpawnPosition({5, 2.8f, 0}, true);
  }
  ~SwitchPlatformTest() override { Frames::Quit(); }

  void Run(float seconds) {
    for (float passed = 0; passed < seconds; passed += 1 / 60.0f) Frames::Run(1 / 60.0f);
  }
  SwitchPlatform& Platform(const char* name) { return *Scenes::Find(name)->Get<SwitchPlatform>("platform"); }
};

}  // namespace

TEST_F(SwitchPlatformTest, CarriesHerAlongItsTrackUntilItVanishes) {
  SwitchPlatform& platform = Platform("to and fro");
  MainCharacterMove& heroine = *MainCharacterMove::Instance();
  heroine.MoveToPosition(platform.object().Position() + Vector3(0.3f, 1, 0));
  Run(0.5f);
  ASSERT_TRUE(platform.IsMainCharacterStanding());
  float start = heroine.object().Position().x, ahead = start - platform.object().Position().x;
  Run(1);
  EXPECT_GT(heroine.object().Position().x, start + 0.5f);
  EXPECT_NEAR(heroine.object().Position().x - platform.object().Position().x, ahead, 0.05f);
  Run(2.5f);
  EXPECT_FALSE(platform.IsMainCharacterStanding()) << "it is off now";
}

TEST_F(SwitchPlatformTest, WaitsForItsZoneAndAgainAfterHerDeath) {
  SwitchPlatform& platform = Platform("waiting");
  MainCharacterMove& heroine = *MainCharacterMove::Instance();
  Run(3);
  EXPECT_TRUE(heroine.IsOnTheFloor());
  EXPECT_TRUE(platform.isIgnored);
  Vector3 home = heroine.object().Position();
  heroine.MoveToPosition({1, 5, 0});  // falls into it
  Run(1);
  EXPECT_FALSE(platform.isIgnored);
  heroine.RespawnTo(home, RespawnTypes::RespawnOnTheFloorStandingStill, true);
  Run(3);
  EXPECT_TRUE(platform.isIgnored);
}
