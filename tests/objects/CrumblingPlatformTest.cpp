#include "objects/CrumblingPlatform.h"

#include "support/Level.h"

#include <gtest/gtest.h>

using engine::Vector3;

TEST(CrumblingPlatform, CrumblesUnderHerAndIsBackInHerNextLife) {
  Level level(
      {"...1......", "..........", "...2......", "..........", "..........", "..........", "########.3", "########.#"});
  auto& platform = level.Add<CrumblingPlatform>("_prefabs/crumblingPlatform", level.At('2'));
  level.Run(0.2f);
  level.AddHeroine('1');
  ASSERT_TRUE(level.RunUntil(1, [&] { return platform.IsMainCharacterStanding(); }));
  level.Run(1.3f);
  EXPECT_TRUE(platform.IsMainCharacterStanding());
  EXPECT_LT(platform.object().Position().y, level.At('2').y - 0.2f) << "it sinks";
  level.Run(0.5f);
  EXPECT_FALSE(platform.IsMainCharacterStanding());
  level.Run(2);
  EXPECT_TRUE(platform.isIgnored);
  level.ReviveHeroine(level.At('3') + Vector3(0, 0.4f, 0));
  level.Run(0.2f);
  EXPECT_FALSE(platform.isIgnored);
}

// Her feet are on both, and it bobs.
TEST(CrumblingPlatform, StaysDownWhileSheStandsOnTheLedgeBesideIt) {
  Level level({"......", "...1..", "......", "####..", "####..", "######"});
  Vector3 edge = level.CellCenter(3, 2) + Vector3(0.2f, 0.2f, 0);
  auto& platform = level.Add<CrumblingPlatform>("_prefabs/crumblingPlatform", edge + Vector3(0.8f, -0.15f, 0));
  level.AddHeroine('1');
  level.ReviveHeroine(edge + Vector3(0.05f, 0.7f, 0));
  int steps = 0;
  for (bool stood = false; level.RunUntil(8, [&] { return platform.IsMainCharacterStanding() != stood; }); ++steps)
    stood = !stood;
  EXPECT_LE(steps, 2);
}
