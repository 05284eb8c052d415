#include "enemies/StoneFaceShoot.h"

#include <gtest/gtest.h>

#include "heroine/Heroine.h"
#include "support/Level.h"

// It wakes, its disc flies into her, and in her next life all discs are gone.
TEST(StoneFace, ShootsAtHerWhenSheComesNear) {
  Level level(
      {"#................", "#................", "#1...............", "#........0.......", "#################"});
  auto& face = level.Add<StoneFaceShoot>("_prefabs/_enemies/stoneFace", level.At('1'));
  Heroine& heroine = level.AddHeroine('0');
  auto discs = [] { return engine::Scenes::All<DiscShot>(Inactive::Skip).size(); };
  EXPECT_TRUE(level.RunUntil(4, [&] { return discs() > 0; }));
  EXPECT_TRUE(level.RunUntil(6, [&] { return heroine.IsDying(); }));
  face.BeginAnew();
  EXPECT_TRUE(level.RunUntil(2, [&] { return discs() == 0; }));
  EXPECT_TRUE(face.object().IsActive());
}

TEST(DiscShot, DragsItsTailDownToEachPlaceWhereItRebounds) {
  Level level({"####################", "#..................#", "#..1...............#", "#..................#",
               "#..................#", "#..................#", "#..................#", "####################"});
  auto* disc = DiscShotPhysics::Spawn(level.At('1'), {.lifetime = 4, .velocity = {0.5f, 0}});
  float lowest = level.At('1').y, lowestOfTail = lowest;
  level.RunUntil(6, [&] {
    lowest = std::min(lowest, disc->object().Position().y);
    for (auto* piece : engine::Scenes::All<DiscShotTrail>(Inactive::Skip))
      lowestOfTail = std::min(lowestOfTail, piece->object().Position().y);
    return disc->HasBumped();
  });
  EXPECT_NEAR(lowestOfTail, lowest, 0.03f);
}
