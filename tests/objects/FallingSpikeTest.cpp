#include "objects/FallingSpike.h"

#include "support/Level.h"

#include <gtest/gtest.h>

using engine::Vector3;

namespace {

struct Corridor : Level {
  Corridor()
      : Level({"##########", "..........", "....1.....", "..........", "..........", "..........", "..........",
               "..........", "..2.3.....", "##########"}) {}
  FallingSpike& spike = Add<FallingSpike>("_prefabs/fallingSpikex3", At('1'));
  float Height() const { return spike.object().Position().y; }
};

}  // namespace

TEST(FallingSpike, FallsOnHerIfSheStaysBelowItAndGrowsBack) {
  Corridor corridor;
  Heroine& heroine = corridor.AddHeroine('2');
  corridor.Run(2);
  float ceiling = corridor.CellCenter(0, 9).y - 0.2f;
  EXPECT_NEAR(corridor.Height(), ceiling, 0.01f) << "it hangs, and she is not below it";
  heroine.MoveToPosition(corridor.At('3') + Vector3(0, 0.4f, 0));
  corridor.Run(0.4f);
  EXPECT_NEAR(corridor.Height(), ceiling, 0.01f) << "it only shakes";
  EXPECT_FALSE(heroine.IsDying());
  EXPECT_TRUE(corridor.RunUntil(2, [&] { return heroine.IsDying(); }));
  EXPECT_TRUE(corridor.RunUntil(6, [&] { return corridor.Height() > ceiling - 0.01f; }));
}

TEST(FallingSpike, FallsBehindHerIfSheWalksOn) {
  Corridor corridor;
  Heroine& heroine = corridor.AddHeroine('3');
  corridor.Run(0.3f);
  heroine.MoveToPosition(corridor.At('2') + Vector3(0, 0.4f, 0));
  EXPECT_TRUE(corridor.RunUntil(3, [&] { return corridor.Height() < corridor.At('3').y + 0.5f; }));
  corridor.Run(1);
  EXPECT_FALSE(heroine.IsDying());
}
