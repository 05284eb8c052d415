#include "enemies/SpikyBlockOnTiletrack.h"

#include "pickups/TriggerPickup.h"
#include "support/TestScene.h"

#include <gtest/gtest.h>

using engine::Vector3;

TEST(SpikyBlockOnTiletrack, RidesByTheClockAndKillsHerOnItsWay) {
  TestScene scene("hazards");
  auto& block = scene.Get<SpikyBlockOnTiletrack>("riding block");
  Vector3 start = block.object().Position();
  scene.Run(1);
  EXPECT_GT(glm::distance(start, block.object().Position()), 0.5f);
  scene.Run(3);
  EXPECT_LT(glm::distance(start, block.object().Position()), 0.1f) << "it has come round";
  scene.DropHeroine(start + Vector3(0, 1.5f, 0));
  EXPECT_TRUE(scene.RunUntil(3, [&] { return scene.Heroine().IsDying(); }));
}

TEST(SpikyBlockOnTiletrack, WaitsUntilSheEntersItsZoneInEachLife) {
  TestScene scene("hazards");
  auto& block = scene.Get<SpikyBlockOnTiletrack>("waiting block");
  scene.Run(2);
  Vector3 start = block.object().Position();
  scene.Run(1);
  EXPECT_EQ(block.object().Position(), start);
  Vector3 zone = scene.Get<TriggerPickup>("waiting block").object().Position();
  scene.DropHeroine(zone + Vector3(0, 2, 0));
  scene.Run(1);
  EXPECT_GT(glm::distance(start, block.object().Position()), 0.5f);
  scene.ReviveHeroine({20.8f, 3, 0});
  scene.Run(1);
  EXPECT_LT(glm::distance(start, block.object().Position()), 0.01f);
}
