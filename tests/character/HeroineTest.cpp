#include "character/Controls.h"
#include "support/Level.h"
#include "support/Logged.h"

#include <gmock/gmock.h>

using namespace engine;

namespace {

/// The centre of her box, above the floor that she stands on.
constexpr float standingHeight = 0.5f + 0.1f;

float FloorUnder(const Level& level, char mark) { return level.At(mark).y - 0.2f; }

}  // namespace

TEST(Heroine, StandsALittleAboveWhatCarriesHer) {
  for (const char* floor : {"#####", "=====", "~~~~~"}) {
    Level level({".....", "..1..", ".....", ".....", "..0..", floor, "#####"});
    MainCharacterMove& heroine = level.AddHeroine('1');
    level.Run(2);
    EXPECT_TRUE(heroine.IsOnTheFloor()) << floor;
    float expected = FloorUnder(level, '0') - (floor[0] == '~' ? 0.4f : 0) + standingHeight;
    EXPECT_NEAR(heroine.object().Position().y, expected, 0.001f) << floor;
  }
}

TEST(Heroine, WalksWhereTheFingerDragsAndUpSlopes) {
  Level level(
      {"..............", "..............", "........2#####", "......./######", "..1.../#######", "##############"});
  MainCharacterMove& heroine = level.AddHeroine('1');
  level.Run(0.5f);
  for (int i = 0; i < 4; ++i) {
    level.Drag(0.4f, 0.5f);
    level.Run(0.2f);
  }
  EXPECT_NEAR(heroine.object().Position().x, level.At('2').x, 0.001f) << "the wall stops her";
  EXPECT_NEAR(heroine.object().Position().y, FloorUnder(level, '2') + standingHeight, 0.001f) << "up on the hill";
  EXPECT_TRUE(heroine.IsLookingRight());
  level.Drag(-0.4f, 0.5f);
  level.Run(0.5f);
  EXPECT_FALSE(heroine.IsLookingRight());
}

TEST(Heroine, DiesAndComesBack) {
  for (const char* danger : {"^^^^^", "%%%%%"}) {
    Level level(
        {".............", "..1..........", "........0....", "#####" + std::string(danger) + "###", "#############"});
    MainCharacterMove& heroine = level.AddHeroine('1');
    level.Run(0.5f);
    Vector3 home = heroine.object().Position();
    heroine.MoveToPosition(level.At('0') + Vector3(0, 1, 0));
    EXPECT_TRUE(level.RunUntil(2, [&] { return heroine.IsDying(); })) << danger;
    EXPECT_TRUE(level.RunUntil(8, [&] { return !heroine.IsDying(); })) << danger;
    EXPECT_NEAR(heroine.object().Position().x, home.x, 0.5f) << danger;
  }
}
