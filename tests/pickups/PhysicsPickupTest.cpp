#include "pickups/PhysicsPickup.h"

#include <gtest/gtest.h>

#include "collision/TileMaps.h"
#include "pickups/Spawner.h"
#include "support/Level.h"
#include "support/TestScene.h"

using engine::Vector3;

namespace {

PhysicsPickup& AddPearl(Level& level, char mark) {
  return level.Add<PhysicsPickup>("_prefabs/_pickups/pearlPhysics", level.At(mark));
}

}  // namespace

TEST(PhysicsPickup, SinksInLavaAndRestsInWater) {
  for (char liquid : {'%', '~'}) {
    std::string pool = "#" + std::string(3, liquid) + "#";
    Level level({".....", "..1..", ".....", pool, pool, "#####"});
    engine::Ref<PhysicsPickup> pearl = &AddPearl(level, '1');
    EXPECT_EQ(level.RunUntil(4, [&] { return !pearl; }), liquid == '%') << liquid;
  }
}

TEST(PhysicsPickup, ComesOutOfTheGroundForAWhile) {
  Level level({"......", "..1...", "......", "######", "######"});
  engine::Ref<PhysicsPickup> pearl = &AddPearl(level, '1');
  float floor = level.CellCenter(0, 1).y + 0.2f;
  level.Run(0.1f);
  pearl->Bury();
  level.Run(1);
  EXPECT_TRUE(pearl->IsBuried());
  EXPECT_FALSE(pearl->CanBePickedUp());
  EXPECT_NEAR(pearl->Bounds().Max().y, floor, 0.001f);
  pearl->Pullup();
  level.Run(0.65f);
  EXPECT_FALSE(pearl->CanBePickedUp());
  level.Run(0.1f);
  EXPECT_TRUE(pearl->CanBePickedUp());
  EXPECT_GT(pearl->Bounds().Min().y, floor - 0.01f);
  level.Run(6);
  EXPECT_TRUE(pearl && pearl->CanBeDisappeared());
  EXPECT_TRUE(level.RunUntil(2, [&] { return !pearl; }));
}

TEST(PhysicsPickup, PopsOutWhereItsChestIsNow) {
  Level level({"......", "......", "......", "1...2.", "######"});
  PhysicsPickup& pearl = AddPearl(level, '1');
  engine::Object& chest = *engine::Scenes::New("chest", level.At('1'));
  pearl.PutInChest(chest);
  level.Run(0.5f);
  EXPECT_FALSE(pearl.CanBePickedUp());
  EXPECT_FALSE(pearl.object().GetBelow<engine::Sprite>()->visible);
  chest.SetPosition(level.At('2'));
  pearl.PopFromChest();
  level.Run(0.2f);
  EXPECT_NEAR(pearl.object().Position().x, level.At('2').x, 0.2f);
  EXPECT_GT(pearl.object().Position().y, level.At('2').y + 0.2f);
  level.Run(0.6f);
  EXPECT_TRUE(pearl.CanBePickedUp());
}

TEST(PhysicsPickup, FliesToTheEndOfItsTrackAndHoversThere) {
  TestScene scene("pickups");
  engine::Ref<PhysicsPickup> ends = &scene.Get<PhysicsPickup>("flies to the end"),
                             goesOn = &scene.Get<PhysicsPickup>("flies round");
  constexpr float end = 30 * 0.4f;
  EXPECT_TRUE(scene.RunUntil(12, [&] { return ends->object().Position().x > end - 0.6f; }));
  EXPECT_TRUE(ends->CanBePickedUp());
  engine::Renderer& picture = *ends->object().GetBelow<engine::Sprite>();
  EXPECT_TRUE(scene.RunUntil(4, [&] { return !picture.visible; })) << "it warns before it goes";
  ends->object().SetActive(false);  // she runs away, and comes back
  ends->object().SetActive(true);
  ends->object().Send("OnElementEnteredActiveArea");
  EXPECT_TRUE(picture.visible) << "it flies once more";
  EXPECT_TRUE(scene.RunUntil(20, [&] { return !ends; }));
  EXPECT_TRUE(goesOn->CanBePickedUp());
}

TEST(PhysicsPickup, FlyingChestHoldsAsMuchOnAChallengeFloor) {
  Level level({".....", "..1..", "#####"});
  auto& chest = level.Add<PhysicsPickup>(R"({"template": "_prefabs/_pickups/treasureChestBigPhysics",
      "components": [{"type": "PhysicsPickup", "isFreeFlying": true}]})",
                                         level.At('1'));
  const auto& contents = chest.object().Require<Spawner>();
  int value = contents.CalculatePearlTotalValue(), first = contents.pattern.FirstIndex();
  chest.OnPlaceSectionChunks({NotifiedOnPlaceChunkOrder::Order1, TileMaps::AllTileMaps(), nullptr, false, true});
  EXPECT_EQ(contents.CalculatePearlTotalValue(), value);
  EXPECT_EQ(contents.pattern.FirstIndex(), first);
}
