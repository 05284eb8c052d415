#include "enemies/sky/MedusaHead.h"

#include "support/Level.h"

#include <gtest/gtest.h>

using engine::Vector3;

TEST(MedusaHead, TakesThreeBouncesInEachOfHerLives) {
  Level level({"........", "........", "........", "........", "...2....", "........", "........", "........",
               "........", "........", "........", "1.......", "########"});
  Heroine& heroine = level.AddHeroine('1');
  auto& head = level.Add<MedusaHead>("_prefabs/_enemies/medusaHead", level.At('2'));
  level.Run(0.1f);
  for (int life = 0; life < 2; ++life) {
    heroine.MoveToPosition(level.At('2') + Vector3(0, 3, 0));
    int bounces = 0;
    float last = heroine.object().Position().y;
    bool wasFalling = true;
    EXPECT_TRUE(level.RunUntil(8, [&] {
      float now = heroine.object().Position().y;
      bool isFalling = now < last;
      if (wasFalling && now > last + 0.01f) ++bounces;
      if (now != std::exchange(last, now)) wasFalling = isFalling;
      return head.IsHidden();
    }));
    EXPECT_EQ(bounces, 3);
    EXPECT_TRUE(head.HasSpawnedPrize());
    level.ReviveHeroine(level.At('1') + Vector3(0, 0.4f, 0));
    level.Run(0.1f);
    EXPECT_FALSE(head.IsHidden());
  }
}
