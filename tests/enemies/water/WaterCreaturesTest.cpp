#include <gtest/gtest.h>

#include "enemies/water/FallingLavaFace.h"
#include "enemies/water/SeahorseChase.h"
#include "enemies/water/WaterfallFish.h"
#include "pickups/PhysicsPickup.h"
#include "support/Level.h"

namespace {

const std::vector<std::string> hall{"####################", "#..................#", "#........1.........#",
                                    "#..................#", "#..................#", "#..................#",
                                    "#..................#", "#..................#", "#..................#",
                                    "#..................#", "#..................#", "#..................#",
                                    "#..................#", "#..................#", "#........2.........#",
                                    "#...4..............#", "####################"};

}  // namespace

TEST(WaterfallFish, SwimsUpInAndOutOfTheWater) {
  Level level(hall);
  auto& fish = level.Add<WaterfallFish>("_prefabs/_enemies/waterfallFish", level.CellCenter(9, 8));
  int leaps = 0;
  float lowest = 1e9f, highest = -1e9f;
  bool wasOutside = false;
  for (int frame = 0; frame < 60 * 9; ++frame) {
    level.Run(1 / 60.0f);
    bool isOutside = !fish.isIgnored;
    leaps += isOutside && !wasOutside;
    wasOutside = isOutside;
    lowest = std::min(lowest, fish.object().Position().y), highest = std::max(highest, fish.object().Position().y);
  }
  EXPECT_GE(leaps, 3);
  EXPECT_GT(highest - lowest, 5);
}

TEST(WaterfallFish, IsSoonBackAfterSheBouncesOffIt) {
  Level level(hall);
  auto& fish = level.Add<WaterfallFish>("_prefabs/_enemies/waterfallFish", level.CellCenter(9, 8));
  Heroine& heroine = level.AddHeroine('4');
  for (int bounces = 0; bounces < 2; ++bounces) {
    ASSERT_TRUE(level.RunUntil(6, [&] { return !fish.isIgnored; }));
    level.Run(0.8f);
    heroine.MoveToPosition(fish.object().Position() + Vector3(0, 1.2f, 0));
    EXPECT_TRUE(level.RunUntil(1, [&] { return heroine.IsBouncingOffEnemy(); }));
    EXPECT_TRUE(fish.isIgnored) << "it dives";
    EXPECT_FALSE(heroine.IsDying());
  }
}

// It stays in the water until she enters its zone. Then it swims along its path, or after her.
TEST(WaterfallFish, WaitsUntilSheEntersItsZone) {
  for (bool follows : {false, true}) {
    SCOPED_TRACE(follows);
    std::string fields = follows
                             ? R"("isFollowing": true, "stateSlots": [["WaitToFollow", 10, 0], ["Disappear", 1, 0]])"
                             : R"("startPositionLocal": [0, -2, 0])";
    Level level(hall);
    auto& fish = level.Add<WaterfallFish>(R"({"template": "_prefabs/_enemies/waterfallFish", "children": [
        {"name": "fish", "components": [{"type": "WaterfallFish", )" +
                                              fields +
                                              R"(}]},
        {"template": "_prefabs/triggerPickup", "name": "trigger", "position": [-2, -1],
         "components": [{"type": "BoxCollider", "size": [1, 4]}]}]})",
                                          level.CellCenter(13, 4));
    level.Run(5);
    EXPECT_TRUE(fish.isIgnored);
    level.AddHeroine('4');
    level.Drag(0.22f, 1);
    float before = fish.object().Position().x;
    EXPECT_TRUE(level.RunUntil(4, [&] { return !fish.isIgnored; }));
    level.Run(3);
    EXPECT_EQ(fish.object().Position().x < before - 0.5f, follows);
    level.Run(follows ? 1.5f : 8);  // its timetable has begun again
    EXPECT_TRUE(level.RunUntil(4, [&] { return !fish.isIgnored; })) << "it no longer waits";
  }
}

TEST(FallingLavaFace, PoursByItsTimetableAndDropsFewerPearlsOnceSheHasSome) {
  Level level(hall);
  level.Add(R"({"template": "_prefabs/_enemies/fallingLiquidFace", "components": [{"type": "FallingLavaFace",
                    "stateSlots": [["Open", 4, 0], ["Close", 2, 0]], "spawnPrefab": "PearlPhysics", "spawnCount": 3}]})",
            level.At('1'));
  auto pouring = [] { return !engine::Scenes::All<FallingLiquidStream>().empty(); };
  auto pearls = [] { return engine::Scenes::All<PhysicsPickup>(); };
  EXPECT_TRUE(level.RunUntil(2, pouring));
  EXPECT_TRUE(level.RunUntil(3, [&] { return pearls().size() == 3; }));
  pearls()[0]->Pickedup(Side::Top, false);
  EXPECT_TRUE(level.RunUntil(6, [&] { return !pouring(); })) << "its mouth has closed";
  EXPECT_TRUE(level.RunUntil(6, [&] { return pearls().empty(); }));
  level.Run(4.5f);
  EXPECT_EQ(pearls().size(), 2u);
}

// It waits, chases her, cuts her off, and dies of one bounce. In her next life it waits again.
TEST(SeahorseChase, ChasesHerFromZoneToZoneAndDiesOfABounce) {
  Level level(hall);
  auto& seahorse = level.Add<SeahorseChase>(R"({"template": "_prefabs/_enemies/seahorse", "children": [
      {"name": "appearTriggers", "children": [{"name": "zone", "position": [-1.5, 0]}]},
      {"name": "teleportTriggers", "children": [{"template": "_prefabs/triggerPickup", "name": "ahead",
        "position": [1.5, 3], "components": [{"type": "BoxCollider", "size": [1, 1]}],
        "children": [{"name": "there", "position": [1, 1]}]}]}]})",
                                            level.At('2'));
  level.Run(1);
  Vector3 home = seahorse.object().Position();
  EXPECT_TRUE(seahorse.isIgnored);
  Heroine& heroine = level.AddHeroine('4');
  EXPECT_TRUE(level.RunUntil(4, [&] { return !seahorse.isIgnored && seahorse.object().Position().x < home.x; }));
  heroine.MoveToPosition(home + Vector3(1.5f, 4.5f, 0));  // she falls through the zone
  EXPECT_TRUE(level.RunUntil(1, [&] { return seahorse.object().Position().x > home.x + 2; }));
  heroine.MoveToPosition(seahorse.object().Position() + Vector3(0, 2, 0));
  EXPECT_TRUE(level.RunUntil(2, [&] { return seahorse.isIgnored; }));
  EXPECT_TRUE(level.RunUntil(2, [&] { return seahorse.HasSpawnedPrize(); }));
  level.ReviveHeroine(home - Vector3(3, 0, 0));
  level.Run(0.1f);
  EXPECT_NEAR(seahorse.object().Position().x, home.x, 0.1f);
}
