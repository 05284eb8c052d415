#include "enemies/sky/BouncyBlock.h"

#include "support/Level.h"
#include "support/Track.h"

#include <gtest/gtest.h>

using engine::Vector3;

TEST(BouncyBlock, MovesWhereSheBouncesItAndPaysInItsSocket) {
  Level level({"............", "............", "............", "............", "............", "............",
               "............", "............", ".....2......", "............", "............", "............",
               "1...........", "############"});
  Heroine& heroine = level.AddHeroine('1');
  auto& block = level.Add<BouncyBlock>("_prefabs/bouncyBlock", level.At('2'));
  level.Add("_prefabs/bouncyBlockSlot", level.At('2') + Vector3(1, 2.5f, 0));
  level.Run(1);
  EXPECT_NEAR(block.object().Position().y, level.At('2').y, 0.05f) << "it stays until somebody pushes it";
  heroine.MoveToPosition(level.At('2') + Vector3(-0.2f, 2, 0));
  EXPECT_TRUE(level.RunUntil(4, [&] { return block.IsSlottingOrSlotted(); }));
  EXPECT_TRUE(level.RunUntil(2, [&] { return block.HasSpawnedPrize(); }));
  level.ReviveHeroine(level.At('1') + Vector3(0, 0.4f, 0));
  level.Run(1);
  EXPECT_FALSE(block.IsSlottingOrSlotted());
  EXPECT_NEAR(block.object().Position().x, level.At('2').x, 0.05f);
}

TEST(BouncyBlock, StaysWithinHerReach) {
  Level level({"............", "............", "............", "............", "............", "............",
               "............", "............", ".....2......", "............", "............", "............",
               "1...........", "############"});
  Heroine& heroine = level.AddHeroine('1');
  auto& block = level.Add<BouncyBlock>(R"({"template": "_prefabs/bouncyBlock", "children": [
    {"name": "block", "components": [{"type": "BouncyBlock", "highestRise": 0.5}]}]})",
                                       level.At('2'));
  heroine.MoveToPosition(level.At('2') + Vector3(0, 2, 0));
  EXPECT_NEAR(Track(level, block.object(), 6).Max().y, level.At('2').y + 0.5f, 0.05f);
}

TEST(BouncyBlock, LeavesItsFirstSocketInEachLife) {
  Level level({"........", "........", "...2....", "........", "........", "1.......", "########"});
  level.AddHeroine('1');
  const Object& chain = level.Add(R"({"name": "chain", "children": [
    {"template": "_prefabs/bouncyBlockSlot", "name": "first"},
    {"template": "_prefabs/bouncyBlockSlot", "position": [1.2, 0]},
    {"template": "_prefabs/bouncyBlock", "name": "released", "children": [{"name": "block", "components": [
      {"type": "BouncyBlock", "triggerBehaviour": "TriggeredExternally", "startBouncyBlockSlot": "../../first"}]}]}]})",
                                  level.At('2'));
  auto& block = *chain.Get<BouncyBlock>("released/block");
  auto way = [&] { return block.object().Position().x - level.At('2').x; };
  for (int life = 0; life < 2; ++life) {
    level.Run(0.1f);
    EXPECT_NEAR(way(), 0, 0.01f);
    block.TriggerExternally();
    level.Run(3);
    EXPECT_TRUE(block.IsSlottingOrSlotted());
    EXPECT_NEAR(way(), 1.2f, 0.01f);
    level.ReviveHeroine(level.At('1') + Vector3(0, 0.4f, 0));
  }
}
