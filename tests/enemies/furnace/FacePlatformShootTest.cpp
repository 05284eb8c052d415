#include "enemies/furnace/FacePlatformShoot.h"

#include <gtest/gtest.h>

#include "enemies/furnace/FireShots.h"
#include "objects/furnace/BreakableBlock.h"
#include "support/Level.h"

using engine::Vector3;

TEST(FacePlatformShoot, RamsHerAgainstTheCeilingAndSinksBack) {
  Level level({"##################", "##################", "..................", "..................",
               "..................", "..................", "....2.............", "..................",
               "....1.............", "..................", "..................", "##################"});
  auto& anvil = level.Add<FacePlatformShoot>("_prefabs/facePlatformShoot", level.At('1'));
  level.Run(1);
  float rest = level.At('1').y;
  Heroine& heroine = level.AddHeroine('2');
  EXPECT_TRUE(level.RunUntil(4, [&] { return heroine.IsDying(); })) << "there is no room for her";
  EXPECT_TRUE(level.RunUntil(2, [&] { return anvil.object().Position().y > rest + 1; }));
  level.Run(4);
  EXPECT_NEAR(anvil.object().Position().y, rest, 0.051f);
}

TEST(FacePlatformShoot, SpitsItsFlameWhereItsHornPoints) {
  Level level({"................", "................", "....1.......2...", "................", "################"});
  level.Add(R"({"template": "_prefabs/facePlatformShoot", "components": [
    {"type": "FacePlatformShoot", "startFacingLeft": false, "shootFrequency": 2, "collideAgainstCeiling": "Nothing"}]})",
            level.At('1') - Vector3(0, 0.35f, 0));
  Heroine& heroine = level.AddHeroine('2');
  EXPECT_TRUE(level.RunUntil(6, [&] { return heroine.IsDying(); }));
}

TEST(BreakableBlock, BreaksOnceItsAnvilHasRammedItThreeTimes) {
  Level level({"##################", "..................", "..................", "..................",
               "..................", "..................", "..................", "..................",
               "....1....3........", "........#####.....", "........#####.....", "##################"});
  Object& scene = level.Add(R"({"name": "pair", "children": [
    {"template": "_prefabs/facePlatformShoot", "name": "anvil", "components": [
      {"type": "FacePlatformShoot", "collideAgainstCeiling": "TilesAndSprites"}]},
    {"template": "_prefabs/breakableBlock", "position": [0, 2.8], "components": [
      {"type": "BreakableBlock", "breakByFacePlatformShoot": "../anvil"}]}]})",
                            level.At('1'));
  auto& block = *scene.GetBelow<BreakableBlock>();
  auto& anvil = *scene.GetBelow<FacePlatformShoot>();
  Heroine& heroine = level.AddHeroine('3');
  level.Run(1);
  for (int hit = 0; hit < 3; ++hit) {
    EXPECT_FALSE(block.isIgnored) << hit;
    heroine.MoveToPosition(anvil.object().Position() + Vector3(-0.7f, 1.3f, 0));
    level.RunUntil(2, [&] { return anvil.IsMainCharacterStanding(); });
    level.Run(0.3f);
    heroine.MoveToPosition(level.CellCenter(10, 5));
    level.Run(3);
  }
  EXPECT_TRUE(block.isIgnored);
  block.BeginAnew();
  EXPECT_FALSE(block.isIgnored);
}
