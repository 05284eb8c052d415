#include "enemies/Bee.h"

#include <gtest/gtest.h>

#include "enemies/InsectNest.h"
#include "engine/sprites/SpriteAnimator.h"
#include "heroine/MainCharacterMove.h"
#include "levelgen/EndlessRun.h"
#include "pickups/PhysicsPickup.h"
#include "pickups/TriggerPickup.h"
#include "support/Level.h"

TEST(Bee, HurtsFromTheSideAndLeavesPearlsWhenSheBouncesOnIt) {
  Level level({"..........", "..........", "..........", ".....1....", "..........", "..0....2..", "##########"});
  Heroine& heroine = level.AddHeroine('0');
  Vector3 home = heroine.object().Position();
  auto& bee = level.Add<Bee>("_prefabs/_enemies/bee", level.At('2'));
  EXPECT_TRUE(level.RunUntil(5, [&] { return heroine.IsDying(); }));

  level.ReviveHeroine(home);
  heroine.MoveToPosition(bee.object().Position() + Vector3(0, 1, 0));
  EXPECT_TRUE(level.RunUntil(2, [&] { return bee.isIgnored; })) << "she came down on it";
  EXPECT_FALSE(heroine.IsDying());
  EXPECT_TRUE(level.RunUntil(2, [&] { return bee.HasSpawnedPrize(); }));
  EXPECT_FALSE(engine::Scenes::All<PhysicsPickup>().empty());
}

TEST(Bee, TurnsAtAWall) {
  Level level({"##########", "#........#", "#........#", "#...1....#", "#........#", "##########"});
  auto& bee = level.Add<Bee>(  // it flies above its line
      R"({"template": "_prefabs/_enemies/bee", "components": [{"type": "Bee", "extraDisplacementScale": [0, 0.5],
          "extraDisplacementYCurve": [[0, 1, 0, 0], [1, 1, 0, 0]]}]})",
      level.At('1'));
  level.Run(0.5f);
  float lowest = bee.object().Position().y;
  auto x = [&] { return lowest = std::min(lowest, bee.object().Position().y), bee.object().Position().x; };
  EXPECT_TRUE(level.RunUntil(3, [&] { return x() < level.CellCenter(2, 2).x; }));
  EXPECT_TRUE(level.RunUntil(5, [&] { return x() > level.CellCenter(6, 2).x; }));
  EXPECT_GT(lowest, level.At('1').y + 0.4f) << "it jumps when it turns";
}

TEST(Bee, WaitsForItsZoneInEachLife) {
  Level level({"..........", "..........", "......1...", "..........", "..0.......", "##########"});
  Vector3 home = level.AddHeroine('0').object().Position();
  Object& pair = level.Add(R"({"name": "pair", "children": [
      {"template": "_prefabs/triggerPickup", "name": "trigger", "position": [0, 9]},
      {"template": "_prefabs/_enemies/bee",
       "components": [{"type": "Bee", "appearOnTriggered": true, "autoRespawn": true, "startMoveDirection": [1, 0]}]}]})",
                           level.At('1'));
  Bee& bee = *pair.GetBelow<Bee>();
  level.Run(0.5f);
  pair.GetBelow<TriggerPickup>()->Pickedup(Side::Left, false);
  ASSERT_TRUE(level.RunUntil(1, [&] { return !bee.IsHidden(); }));
  bee.OnMainCharacterBouncedOff();
  level.ReviveHeroine(home);
  EXPECT_FALSE(level.RunUntil(5, [&] { return !bee.IsHidden(); })) << "it came back by itself";
}

TEST(Bee, LightsUpItsNestOnAFloor) {
  EndlessRun run(1, {"-biome=S1_4", "-piece=doorbell"});
  run.WakeUp();
  const Object& nest = *engine::Scenes::Find("insectNest");
  MainCharacterMove::Instance()->RespawnTo(nest.Position(), RespawnTypes::RespawnUnnoticeable, false);
  EXPECT_TRUE(run.RunUntil(10, [&] { return nest.Get<SpriteAnimator>("spriteFront")->IsPlaying("big_front_flash"); }));
}
