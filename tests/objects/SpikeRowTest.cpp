#include "objects/SpikeRow.h"

#include "support/TestScene.h"

#include <gtest/gtest.h>

using engine::Vector3;

TEST(SpikeRow, DropsAndCreepsAfterHerUntilHerNextLife) {
  TestScene scene("hazards");
  auto& row = scene.Get<SpikeRow>("row");
  Vector3 start = row.object().Position();
  scene.Run(1);
  EXPECT_EQ(row.object().Position(), start);
  Vector3 zone = scene.Get<TriggerPickup>("row zone").object().Position();
  scene.DropHeroine(zone + Vector3(0, 2, 0));
  ASSERT_TRUE(scene.RunUntil(2, [&] { return row.object().Position().y <= 6.5f; }));
  float landed = row.object().Position().y;
  scene.Run(1);
  EXPECT_NEAR(row.object().Position().y, landed - 0.3f, 0.05f);
  EXPECT_TRUE(scene.RunUntil(12, [&] { return scene.Heroine().IsDying(); }));
  scene.ReviveHeroine({20.8f, 3, 0});
  scene.Run(0.2f);
  EXPECT_EQ(row.object().Position(), start);
}
