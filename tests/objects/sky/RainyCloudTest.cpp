#include "objects/sky/RainyCloudBody.h"

#include "support/Level.h"

#include <gtest/gtest.h>

using engine::Vector3;

TEST(RainyCloud, StrikesHerUnlessARoofShieldsHer) {
  for (bool hasRoof : {false, true}) {
    Level level({"..2.....", "........", "........", "........", "........", hasRoof ? ".####..." : "........",
                 "........", "........", "........", "........", "..1.....", "########"});
    Heroine& heroine = level.AddHeroine('1');
    level.Add("_prefabs/rainyCloud", level.At('2'));
    EXPECT_EQ(level.RunUntil(6, [&] { return heroine.IsDying(); }), !hasRoof);
  }
}
