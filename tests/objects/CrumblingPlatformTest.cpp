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
