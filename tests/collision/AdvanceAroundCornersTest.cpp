#include "collision/AdvanceAroundCorners.h"

#include "support/Level.h"

#include <gtest/gtest.h>

using engine::Vector3;

namespace {

AdvanceAroundCorners::State Surface(const Level& level, Point tile, bool clockwise) {
  AdvanceAroundCorners::State surface;
  surface.walkingOnTileIndex = tile;
  surface.walkingOnTileMap = &level.Map();
  surface.isMovingClockwise = clockwise;
  return surface;
}

}  // namespace

TEST(AdvanceAroundCorners, FollowsTheOutlineBackToItsStart) {
  Level level({"........", "..###...",  // with an inner corner on either side
               "..#.....", "..####..", "........"});
  for (bool clockwise : {true, false}) {
    AdvanceAroundCorners crawler;
    Vector3 home = level.CellCenter(3, 3) + Vector3(0, 0.2f, 0);
    crawler.Start(home, Surface(level, {3, 3}, clockwise));
    constexpr float step = 0.02f;
    constexpr float outline = 0.4f * 18;
    bool wasOn[4] = {};
    Vector3 before = home;
    for (float walked = 0; walked < outline; walked += step) {
      crawler.Advance(step);
      wasOn[crawler.GetState().floorSide.ToInt()] = true;
      EXPECT_LT(glm::distance(before, crawler.Position()), 2 * step);
      before = crawler.Position();
    }
    EXPECT_TRUE(wasOn[0] && wasOn[1] && wasOn[2] && wasOn[3]);
    EXPECT_LT(glm::distance(crawler.Position(), home), 0.1f) << (clockwise ? "clockwise" : "anticlockwise");
  }
}

TEST(AdvanceAroundCorners, TurnsBackWhereItMayNotWalk) {
  struct Case {
    const char* name;
    std::vector<std::string> rows;
    bool dontTurnCorners, isSlopeWalkable, turnsBack;
  } cases[] = {{"an edge", {"......", "###..."}, true, false, true},
               {"an edge that it may turn", {"......", "###..."}, false, false, false},
               {"a wall", {"...#..", "######"}, true, false, true},
               {"a slope", {"......", "##\\..."}, false, false, true},
               {"a slope for climbers", {"......", "##\\..."}, false, true, false}};
  for (const Case& c : cases) {
    Level level(c.rows);
    auto surface = Surface(level, {1, 0}, true);
    surface.dontTurnCorners = c.dontTurnCorners;
    surface.isSlopeTileWalkable = c.isSlopeWalkable;
    AdvanceAroundCorners crawler;
    crawler.Start(level.CellCenter(1, 0), surface);
    for (int i = 0; i < 35; ++i) crawler.Advance(0.02f);
    EXPECT_EQ(!crawler.GetState().isMovingClockwise, c.turnsBack) << c.name;
  }
}
