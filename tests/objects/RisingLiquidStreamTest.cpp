#include "objects/RisingLiquidStream.h"

#include "effects/LiquidStreamBubbles.h"
#include "support/TestScene.h"

#include <gtest/gtest.h>

namespace {

float Top(const RisingLiquidStream& jet) { return jet.BodySprite()->Bounds().Max().y; }

}  // namespace

TEST(RisingLiquidStream, CarriesHerUpAndDownWithoutAJolt) {
  TestScene scene("streams");
  auto& jet = scene.Get<RisingLiquidStream>("jet");
  Heroine& heroine = scene.DropHeroine({2.6f, 4});
  float highest = 0, lowest = 100, before = Top(jet);
  for (int frame = 0; frame < 600; ++frame) {
    scene.Run(1 / 60.0f);
    EXPECT_LT(std::abs(Top(jet) - before), 0.2f);
    before = Top(jet);
    if (frame < 200) continue;
    highest = std::max(highest, heroine.object().Position().y);
    lowest = std::min(lowest, heroine.object().Position().y);
  }
  EXPECT_GT(highest, 6);
  EXPECT_LT(lowest, 3.5f);

  heroine.MoveToPosition({2.6f, Top(jet) - 2, 0});
  scene.Run(0.1f);
  EXPECT_TRUE(heroine.IsInsideWater());
  EXPECT_FALSE(engine::Scenes::All<LiquidStreamBubbles>().empty());
  jet.object().DestroyNow();
  scene.Run(4);
  EXPECT_TRUE(heroine.IsOnTheFloor()) << "without it she falls";
  EXPECT_TRUE(engine::Scenes::All<LiquidStreamBubbles>().empty()) << "and no longer bubbles";
}

TEST(RisingLiquidStream, BurstsUnderHerAndHidesAgain) {
  TestScene scene("streams");
  auto& jet = scene.Get<RisingLiquidStream>("burst");
  scene.Run(1);
  EXPECT_TRUE(jet.IsHiding());
  EXPECT_TRUE(jet.BodySprite()->isIgnored);
  Heroine& heroine = scene.DropHeroine({7.4f, 3});
  float highest = 0, fastest = 0;
  for (int frame = 0; frame < 180; ++frame) {
    scene.Run(1 / 60.0f);
    if (jet.IsBurstingRisingLiquidStream()) fastest = std::max(fastest, jet.BurstingVelocity());
    highest = std::max(highest, heroine.object().Position().y);
  }
  EXPECT_GT(highest, 5);
  EXPECT_GT(fastest, 0.5f);
  heroine.MoveToPosition({4.4f, 3, 0});
  scene.Run(6);
  EXPECT_TRUE(jet.IsHiding());
}
