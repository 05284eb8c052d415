#include "enemies/insects/BouncyFlower.h"

#include <gtest/gtest.h>

#include "support/Level.h"
#include "support/Track.h"

namespace {

const std::vector<std::string> hall{
    "....................", "....................", "....................", "....................",
    "....................", "....................", "....................", "....................",
    "....................", "....................", "....................", "....................",
    "....................", "....................", "....................", "....................",
    "....................", "....................", "....................", "....................",
    "....................", ".........1..........", "....................", "....................",
    "....................", ".........2..........", "####################"};

/// The height that she reaches with the flower's next throw.
float Throw(Level& level, Heroine& heroine) {
  auto height = [&] { return heroine.object().Position().y; };
  float last = height();
  level.RunUntil(4, [&] { return height() > std::exchange(last, height()) + 0.02f; });
  level.RunUntil(4, [&] { return height() < std::exchange(last, height()); });
  return last;
}

}  // namespace

TEST(BouncyFlower, ThrowsHerLowThenHighAtAnyFrameRate) {
  for (int rate : {30, 60, 120}) {
    Level level(hall);
    level.frame = 1 / static_cast<float>(rate);
    level.Add("_prefabs/_enemies/bouncyFlower", level.At('2'));
    Heroine& heroine = level.AddHeroine('2');
    heroine.MoveToPosition(level.At('1') + Vector3(0, 2, 0));
    float ground = level.At('2').y;
    float low = Throw(level, heroine) - ground, high = Throw(level, heroine) - ground;
    EXPECT_GT(low, 3) << rate;
    EXPECT_GT(high, 7) << rate;
    EXPECT_LT(low, 5) << rate;
    EXPECT_LT(high, 10) << rate;
  }
}

TEST(BouncyFlower, WalksToAndFroOnItsLedge) {
  Level level({"............", "............", "......1.....", "....####....", "############"});
  level.Add("_prefabs/_enemies/vase", level.At('1'));  // no ground for it
  auto& flower = level.Add<BouncyFlower>(R"({"template": "_prefabs/_enemies/bouncyFlower", "children": [
    {"name": "flower", "components": [{"type": "BouncyFlower", "stateSlots": [["Walking", 1, 0]], "walkSpeed": 6}]}]})",
                                         level.At('1') + Vector3(0, 1, 0));
  float height = level.CellCenter(0, 1).y + 0.2f;
  Box places = Track(level, flower.object(), 10);
  EXPECT_NEAR(places.Size().x, 1.6f, 0.1f);
  EXPECT_NEAR(places.Min().y, height, 0.01f);
  EXPECT_NEAR(places.Max().y, height, 0.01f);
}

// The first flower wakes the second, which waits again in her next life.
TEST(BouncyFlower, WakesTheNextInItsChain) {
  Level level(hall);
  const Object& chain = level.Add(R"({"name": "chain", "children": [
    {"template": "_prefabs/_enemies/bouncyFlower", "name": "first",
     "children": [{"name": "flower", "components": [{"type": "BouncyFlower", "nextTriggerBouncyFlower": "/second/flower"}]}]},
    {"template": "_prefabs/_enemies/bouncyFlower", "name": "second", "position": [2, 0],
     "children": [{"name": "flower", "components": [{"type": "BouncyFlower", "triggerBehaviour": "TriggeredExternally"}]}]}]})",
                                  level.At('2'));
  const auto& second = *chain.Get<BouncyFlower>("second/flower");
  Heroine& heroine = level.AddHeroine('2');
  level.Run(0.2f);
  EXPECT_TRUE(second.IsHidden());
  heroine.MoveToPosition(level.At('1') + Vector3(0, 2, 0));
  EXPECT_TRUE(level.RunUntil(2, [&] { return !second.IsHidden(); }));
  level.ReviveHeroine(level.At('1'));
  EXPECT_TRUE(second.IsHidden());
}
