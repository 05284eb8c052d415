#include "enemies/insects/SpikyTurny.h"

#include <gtest/gtest.h>

#include "support/Level.h"
#include "support/Track.h"

namespace {

std::string Caterpillar(const std::string& fields, const std::string& more = "") {
  return R"({"template": "_prefabs/_enemies/spikyTurny", "children": [{"name": "spikyTurny", )" + more +
         R"("components": [{"type": "SpikyTurny", )" + fields + "}]}]}";
}

/// A cave of that height, with the mark 1 in one row and 2 above the floor.
std::vector<std::string> Cave(size_t height, size_t markedRow) {
  std::vector<std::string> rows(height, "#..................#");
  rows.front() = rows.back() = "####################";
  rows[markedRow] = "#.........1........#";
  rows[height - 2] = "#...2..............#";
  return rows;
}

}  // namespace

// It crawls to and fro on a ledge, or all round it, and never hangs in the air.
TEST(SpikyTurny, CrawlsOnItsLedgeOrRoundIt) {
  for (bool turnsCorners : {false, true}) {
    std::string dontTurn = turnsCorners ? "false" : "true";
    Level level({"..............", "......1.......", "...#######....", "...#######....", "...#######....",
                 "..............", "..............", "##############"});
    auto& caterpillar = level.Add<SpikyTurny>(
        Caterpillar(R"("stateSlots": [], "velocity": 3, "dontTurnCorners": )" + dontTurn), level.At('1'));
    Box places = Track(level, caterpillar.object(), 20);
    float left = places.Min().x, right = places.Max().x, low = places.Min().y;
    float ledge = level.CellCenter(3, 3).x - 0.2f, end = ledge + 7 * 0.4f, top = level.At('1').y - 0.2f;
    if (turnsCorners) {
      EXPECT_NEAR(left, ledge, 0.05f);
      EXPECT_NEAR(right, end, 0.05f);
      EXPECT_NEAR(low, top - 1.2f, 0.05f);
    } else {
      EXPECT_GT(left, ledge);
      EXPECT_LT(right, end);
      EXPECT_GT(right - left, 1);
      EXPECT_NEAR(low, top, 0.01f);
    }
  }
}

// A slope turns back also one that goes round corners. Of its limits only the one ahead of it counts.
TEST(SpikyTurny, TurnsBackAtSlopesAndAtItsLimits) {
  for (const char* barrier :
       {R"("dontTurnCorners": false)", R"("useMovementLimits": true, "movementLimits": [[0, 1, 0], [3, 1, 0]])"}) {
    Level level({"....................", "..........1.........", "#############\\......", "##############......"});
    float start = level.At('1').x, slope = level.CellCenter(13, 1).x - 0.2f;
    auto& caterpillar = level.Add<SpikyTurny>(
        Caterpillar(std::string(R"("stateSlots": [], "velocity": 3, )") + barrier), level.At('1'));
    EXPECT_TRUE(level.RunUntil(3, [&] { return caterpillar.object().Position().x > start + 0.6f; })) << barrier;
    EXPECT_TRUE(level.RunUntil(6, [&] { return caterpillar.object().Position().x < start - 0.6f; })) << barrier;
    EXPECT_LT(Track(level, caterpillar.object(), 3).Max().x, slope + 0.01f) << barrier;
  }
}

TEST(SpikyTurny, DropsOnHerAndCrawlsOnWhereItLands) {
  Level level(Cave(12, 1));
  auto& caterpillar = level.Add<SpikyTurny>(Caterpillar("\"stateSlots\": []", R"("angle": 180, )"), level.At('1'));
  Heroine& heroine = level.AddHeroine('2');
  level.Run(1);
  EXPECT_NEAR(caterpillar.object().Angle(), 180, 0.1f);
  heroine.MoveToPosition({caterpillar.object().Position().x + 0.3f, heroine.object().Position().y, 0});
  level.Run(0.1f);
  heroine.MoveToPosition(level.At('2') + Vector3(0, 0.5f, 0));
  EXPECT_TRUE(level.RunUntil(5, [&] {
    return caterpillar.object().Position().y < level.At('2').y + 0.2f && caterpillar.object().Angle() == 0;
  }));
  float landed = caterpillar.object().Position().x;
  EXPECT_TRUE(level.RunUntil(8, [&] { return std::abs(caterpillar.object().Position().x - landed) > 0.5f; }));
}

// It hatches, crawls on, dies of one bounce, and hangs there again in her next life.
TEST(SpikyTurny, HatchesWhenSheComes) {
  Level level(Cave(14, 4));
  auto& caterpillar = level.Add<SpikyTurny>("_prefabs/_enemies/spikyTurnyCocoon", level.At('1'));
  Heroine& heroine = level.AddHeroine('2');
  level.Run(0.5f);
  EXPECT_TRUE(caterpillar.IsHidden());
  heroine.MoveToPosition(level.At('1') + Vector3(1, 1, 0));  // she falls past it
  level.Run(0.5f);
  heroine.MoveToPosition(level.At('2') + Vector3(0, 1, 0));
  ASSERT_TRUE(level.RunUntil(2, [&] { return !caterpillar.IsHidden(); }));
  level.Run(3);
  EXPECT_NEAR(caterpillar.object().Position().y, level.At('2').y - 0.2f, 0.3f);
  heroine.MoveToPosition(caterpillar.object().Position() + Vector3(0, 2, 0));
  EXPECT_TRUE(level.RunUntil(2, [&] { return caterpillar.HasSpawnedPrize(); }));
  EXPECT_FALSE(heroine.IsDying());
  level.ReviveHeroine(level.At('2') + Vector3(0, 0.4f, 0));
  level.Run(0.1f);
  EXPECT_TRUE(caterpillar.IsHidden());
}
