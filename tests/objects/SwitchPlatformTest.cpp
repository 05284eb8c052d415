#include "objects/SwitchPlatform.h"

#include "support/TestScene.h"

#include <gtest/gtest.h>

using engine::Vector3;

TEST(SwitchPlatform, CarriesHerAlongItsTrackUntilItVanishes) {
  TestScene scene("objects");
  auto& platform = scene.Get<SwitchPlatform>("to and fro");
  Vector3 above = platform.object().Position() + Vector3(0.3f, 1, 0);
  Heroine& heroine = scene.DropHeroine(above);
  scene.Run(0.5f);
  ASSERT_TRUE(platform.IsMainCharacterStanding());
  float start = heroine.object().Position().x, ahead = start - platform.object().Position().x;
  scene.Run(1);
  EXPECT_GT(heroine.object().Position().x, start + 0.5f);
  EXPECT_NEAR(heroine.object().Position().x - platform.object().Position().x, ahead, 0.05f);
  scene.Run(2.8f);
  EXPECT_FALSE(platform.IsMainCharacterStanding()) << "it is off now";
}

TEST(SwitchPlatform, WaitsUntilSheEntersItsZoneInEachLife) {
  TestScene scene("objects");
  auto& platform = scene.Get<SwitchPlatform>("waiting");
  Vector3 home{5, 2.8f, 0};
  Heroine& heroine = scene.DropHeroine(home);
  scene.Run(3);
  EXPECT_TRUE(platform.isIgnored);
  heroine.MoveToPosition({1, 5, 0});  // falls into it
  scene.Run(1);
  EXPECT_FALSE(platform.isIgnored);
  scene.ReviveHeroine(home);
  scene.Run(3);
  EXPECT_TRUE(platform.isIgnored);
}
