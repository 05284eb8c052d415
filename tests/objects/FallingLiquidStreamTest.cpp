#include "objects/FallingLiquidStream.h"

#include "effects/LiquidStreamBubbles.h"
#include "kit/Pooling.h"
#include "support/TestScene.h"

#include <gtest/gtest.h>

TEST(FallingLiquidStream, ReachesTheFloorAndEndsWithItsSource) {
  TestScene scene("streams");
  constexpr float floor = 1.8f, source = 7;
  auto pourAnew = [&] {
    return Pooling::Instance()->Spawn<FallingLiquidStream>(Pooling::Prefab::FallingWaterStream, {3.5f, source, 0});
  };
  FallingLiquidStream& pour = *pourAnew();
  pour.tuning.fallSpeed = 2;
  scene.Run(0.5f);
  EXPECT_NEAR(pour.BodySprite()->Bounds().Min().y, source - 2.5f, 0.2f);
  scene.Run(2);
  engine::Box body = pour.BodySprite()->Bounds();
  EXPECT_NEAR(body.Min().y, floor, 0.1f);
  EXPECT_NEAR(body.Max().y, source, 0.01f);
  auto& bubbles = *pour.object().GetBelow<LiquidStreamBubblesNotPooled>();
  EXPECT_NEAR(bubbles.object().Position().y, floor + 0.5f, 0.1f);

  pour.SwitchToNotPouring();
  scene.Run(0.5f);
  body = pour.BodySprite()->Bounds();
  EXPECT_NEAR(body.Min().y, floor, 0.15f);
  EXPECT_NEAR(body.Max().y, source - 2.5f, 0.2f);
  scene.Run(1);
  EXPECT_FALSE(pour.object().IsActive());

  EXPECT_EQ(pourAnew(), &pour);
  EXPECT_EQ(pour.tuning.fallSpeed, 1) << "the next one begins as authored";
  scene.Run(0.5f);
  EXPECT_NEAR(pour.BodySprite()->Bounds().Min().y, source - 1.25f, 0.2f);
}

TEST(FallingLiquidStream, HurtsWhenItIsLava) {
  TestScene scene("streams");
  scene.Run(2);
  Heroine& heroine = scene.DropHeroine({1.3f, 7});
  scene.Run(0.5f);
  EXPECT_TRUE(heroine.IsDying());
}

TEST(FallingLiquidStream, HurtsToItsLastEnd) {
  TestScene scene("streams");
  constexpr float source = 7;
  auto& pour = *Pooling::Instance()->Spawn<FallingLiquidStream>(Pooling::Prefab::FallingLavaStream, {3.5f, source, 0});
  scene.Run(3);
  pour.SwitchToNotPouring();
  const Sprite& body = *pour.BodySprite();
  ASSERT_TRUE(scene.RunUntil(3, [&] { return body.Bounds().Size().y < 1; }));
  Heroine& heroine = scene.DropHeroine({body.Bounds().center.x, body.Bounds().Max().y + 0.5f});
  EXPECT_TRUE(scene.RunUntil(0.4f, [&] { return heroine.IsDying(); }));
}
