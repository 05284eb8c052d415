#include "enemies/insects/SpikyTurny.h"

#include <gtest/gtest.h>

#include "support/Level.h"
#include "support/TemporaryContent.h"

namespace {

std::string Caterpillar(const std::string& fields, const std::string& more = "") {
  return R"({"template": "_prefabs/_enemies/spikyTurny", "children": [{"name": "spikyTurny", )" + more +
         R"("components": [{"type": "SpikyTurny", )" + fields + "}]}]}";
}

}  // namespace

// It crawls to and fro on a ledge, or all round it, and never hangs in the air.
TEST(SpikyTurny, CrawlsOnItsLedgeOrRoundIt) {
  for (bool turnsCorners : {false, true}) {
    TemporaryContent content;
    std::string name = turnsCorners ? "_prefabs/climber" : "_prefabs/crawler";
    content.Write("resources/" + name + ".json",
                  Caterpillar(std::string("\"stateSlots\": [], \"velocity\": 3, \"dontTurnCorners\": ") +
                              (turnsCorners ? "false" : "true")));
    Level level({"..............", "......1.......", "...#######....", "...#######....", "...#######....",
                 "..............", "..............", "##############"});
    auto& caterpillar = level.Add<SpikyTurny>(name, level.At('1'));
    float left = 100, right = 0, low = 100;
    for (int i = 0; i < 60 * 20; ++i) {
      level.Run(1 / 60.0f);
      Vector3 place = caterpillar.object().Position();
      left = std::min(left, place.x), right = std::max(right, place.x), low = std::min(low, place.y);
    }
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

TEST(SpikyTurny, DropsOnHerAndCrawlsOnWhereItLands) {
  TemporaryContent content;
  content.Write("resources/_prefabs/hanging.json", Caterpillar("\"stateSlots\": []", R"("angle": 180, )"));
  std::vector<std::string> rows(12, "#..................#");
  rows.front() = rows.back() = "####################";
  rows[1] = "#.........1........#";
  rows[10] = "#...2..............#";
  Level level(rows);
  auto& caterpillar = level.Add<SpikyTurny>("_prefabs/hanging", level.At('1'));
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
  std::vector<std::string> rows(14, "#..................#");
  rows.front() = rows.back() = "####################";
  rows[4] = "#.........1........#";
  rows[12] = "#...2..............#";
  Level level(rows);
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
