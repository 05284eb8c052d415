#include "enemies/SmallSpikes.h"

#include "support/Level.h"

#include <gtest/gtest.h>

using engine::Vector3;
using Phases = BaseSmallSpikes::Phases;

TEST(SmallSpikes, LetHerCrossWhileTheyAreDownAndKillHerWhenTheyRise) {
  Level level({"........", "...1....", "........", "########"});
  auto& spikes = level.Add<SmallSpikes>("_prefabs/smallSpikes", level.At('1'));
  ASSERT_TRUE(level.RunUntil(3, [&] { return spikes.Phase() == Phases::Disappearing; }));
  ASSERT_TRUE(level.RunUntil(3, [&] { return spikes.Phase() == Phases::Hidden; }));
  Heroine& heroine = level.AddHeroine('1');
  while (spikes.Phase() == Phases::Hidden || spikes.Phase() == Phases::Warning) {
    ASSERT_FALSE(heroine.IsDying());
    level.Run(level.frame);
  }
  level.Run(0.3f);
  EXPECT_TRUE(heroine.IsDying());
}

TEST(SmallSpikes, SettleOnTheSurfaceAtTheirFeetHoweverTheyAreTurned) {
  Level level({"########", "#......#", "#......#", "#...1..#", "#......#", "#......#", "########"});
  float left = level.CellCenter(0, 0).x + 0.2f, floor = level.CellCenter(0, 0).y + 0.2f;
  float right = left + 6 * 0.4f, ceiling = floor + 5 * 0.4f;
  Vector3 middle = level.At('1');
  const std::pair<float, Vector3> sides[] = {
      {0, {middle.x, floor, 0}}, {90, {right, middle.y, 0}}, {180, {middle.x, ceiling, 0}}, {270, {left, middle.y, 0}}};
  for (auto [angle, place] : sides) {
    auto& spikes = level.Add<SmallSpikes>("_prefabs/smallSpikes", middle);
    spikes.object().SetAngle(angle);
    spikes.ResetCollisionBoundsAfterMoving();
    level.Run(0.1f);
    EXPECT_LT(glm::distance(spikes.object().Position(), place), 0.01f) << angle;
  }
}

TEST(SmallSpikes, SinkForGoodOnceSheEntersTheirZone) {
  Level level({"............", "2........1..", "............", "############"});
  auto& spikes = level.Add<SmallSpikesTrigger>("_prefabs/smallSpikesTrigger", level.At('1'));
  level.Run(2);
  EXPECT_EQ(spikes.Phase(), Phases::Showing);
  Heroine& heroine = level.AddHeroine('2');
  level.Run(0.5f);
  EXPECT_EQ(spikes.Phase(), Phases::Showing);
  heroine.MoveToPosition(level.At('1') + Vector3(-2, 3, 0));  // falls into it
  level.Run(1);
  EXPECT_EQ(spikes.Phase(), Phases::Hidden);
  level.Run(3);
  EXPECT_EQ(spikes.Phase(), Phases::Hidden);
}
