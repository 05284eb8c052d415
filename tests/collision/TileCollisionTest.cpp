#include "collision/TileCollision.h"

#include "support/Level.h"

#include <gmock/gmock.h>

using namespace TileCollision;

TEST(TileCollision, ChoosesAmongTilesAtTheSameDistance) {
  std::vector<Tile> ignored;
  Collision::ObstacleSearch search{.searchDirection = Side::Bottom, .ignoreTiles = &ignored};
  struct {
    std::vector<std::string> rows;
    Point expected, afterwards;                            // once that one is ignored
  } cases[] = {{{".0.", "###", "###"}, {2, 1}, {1, 1}},    // the last one
               {{".0.", "^##", "###"}, {0, 1}, {2, 1}},    // what hurts goes first
               {{".0.", "##\\", "###"}, {1, 1}, {0, 1}}};  // and slopes last
  for (auto& c : cases) {
    Level level(c.rows);
    TileMapList tileMaps{&level.Map()};
    search.tileMaps = &tileMaps;
    Box box(level.At('0'), {0.7f, 0.3f, 50});  // reaches into both neighbours
    Collision::Obstacle found;
    ASSERT_TRUE(FindClosestTileInDirection(box, search, found));
    EXPECT_EQ(found.iTile, c.expected) << found.iTile.ToString();
    ignored = {{found.iTile, found.tileMap}};
    ASSERT_TRUE(FindClosestTileInDirection(box, search, found));
    EXPECT_EQ(found.iTile, c.afterwards) << found.iTile.ToString();
    ignored.clear();
  }
}

TEST(TileCollision, FindsTheTilesThatABoxOverlaps) {
  Level level({"...0...", "1.=.~2.", "/^.3..%"});
  const engine::TileMap& map = level.Map();
  auto boxAt = [&](char mark) { return Box(level.At(mark), {0.5f, 0.5f, 50}); };  // reaches into all neighbours
  Point iTile;
  TileColliderInfo info;
  EXPECT_FALSE(CheckIntersectsSolidTile(boxAt('0'), false, true, map)) << "a ledge is not solid all round";
  EXPECT_TRUE(CheckIntersectsSolidTile(boxAt('0'), true, true, map));
  EXPECT_TRUE(CheckIntersectsSolidTile(Box(level.At('1'), {0.1f, 0.5f, 50}), false, true, map));
  EXPECT_FALSE(CheckIntersectsSolidTile(Box(level.At('1'), {0.1f, 0.5f, 50}), false, false, map)) << "but for slopes";
  EXPECT_TRUE(CheckIntersectsSlopeTile(boxAt('1'), map, iTile, info));
  EXPECT_EQ(iTile, Point::zero);
  EXPECT_TRUE(CheckIntersectsHurtsTouchTile(boxAt('1'), map, iTile, info));
  EXPECT_EQ(iTile, (Point{1, 0}));
  EXPECT_FALSE(CheckIntersectsHurtsTouchTile(boxAt('3'), map, iTile, info));
  EXPECT_EQ(iTile, Point::none);
  EXPECT_EQ(GetOverlappingFxTile(boxAt('2'), {&level.Map()}, false), TileFxNames::Lava) << "lower rows first";
  EXPECT_EQ(GetOverlappingFxTile(boxAt('3'), {&level.Map()}, false), TileFxNames::Water);
  EXPECT_EQ(GetOverlappingFxTile(boxAt('1'), {&level.Map()}, false), TileFxNames::None);

  float distance;
  EXPECT_TRUE(CheckLineSegment(level.At('0'), level.At('3') + Vector3(0, 0.4f, 0), map, iTile, distance));
  EXPECT_FALSE(CheckLineSegment(level.At('3') + Vector3(0, 0.4f, 0), level.At('1'), map, iTile, distance));
  EXPECT_EQ(iTile, (Point{2, 1}));
  EXPECT_NEAR(distance, 0.2f, 1e-5f);
  EXPECT_EQ(GetTileIndex(map.CellPosition(0, 0) - Vector3(0.1f, -0.1f, 0), map), (Point{-1, 0}));
}

TEST(TileCollision, FloorsContinueAcrossSlopes) {
  Level level({"......", "../\\..", "##..##", "......"});
  const engine::TileMap& map = level.Map();
  struct {
    Point from;
    bool movingRight;
    Point next, nextDown;
  } cases[] = {
      {{1, 1}, true, {2, 1}, {2, 1}},   // a flat floor, off its end
      {{2, 2}, true, {3, 2}, {3, 2}},   // from slope to slope
      {{2, 2}, false, {1, 2}, {1, 1}},  // down to the floor
      {{3, 2}, true, {4, 2}, {4, 1}},
  };
  for (auto& c : cases) {
    EXPECT_EQ(FindNextTileIndex(c.movingRight, c.from, map), c.next) << c.from.ToString();
    EXPECT_EQ(FindNextTileIndexProjectDown(c.movingRight, c.from, map), c.nextDown) << c.from.ToString();
  }
}

TEST(TileCollision, FloorsContinueUpAStep) {
  Level step({"...", ".##", "/##"});
  EXPECT_EQ(FindNextTileIndex(true, {0, 0}, step.Map()), (Point{1, 1}));
}

TEST(TileCollision, FloorsEndAtWallsAndHoles) {
  struct {
    std::vector<std::string> rows;  // from the cell in the lower left corner to the right
    bool isContinuous;
  } cases[] = {{{"..", "##"}, true},   {{"..", "#."}, false},  {{".#", "##"}, false}, {{"./", "##"}, true},
               {{".\\", "##"}, false}, {{"..", "#\\"}, true},  {{"..", "#/"}, false}, {{"..", "/."}, false},
               {{".#", "/."}, true},   {{"..", "\\."}, false}, {{"..", "\\#"}, true}};
  for (auto& c : cases)
    EXPECT_EQ(IsTileContinuous(Side::Right, {0, 0}, Level(c.rows).Map()), c.isContinuous)
        << testing::PrintToString(c.rows);
  EXPECT_FALSE(IsTileContinuous(Side::Right, {0, 1}, Level({"/.", ".#"}).Map())) << "it ends high above";
  EXPECT_TRUE(IsTileContinuous(Side::Right, {0, 1}, Level({"\\.", ".#"}).Map()));
}

TEST(TileCollision, MeasuresHeightsOnSlopes) {
  Level level({"/\\"});
  const engine::TileMap& map = level.Map();
  float bottom = map.CellPosition(0, 0).y;
  EXPECT_NEAR(GetTileTop(0.25f, Point::zero, map), bottom + 0.1f, 1e-5f);
  EXPECT_NEAR(GetTileTop(level.CellCenter(1, 0), Point::zero, map), bottom + 0.4f, 1e-5f) << "beyond its edge";
  Box box(level.CellCenter(0, 0), {0.1f, 0.1f, 1});
  EXPECT_NEAR(DistanceToTileBoundary(box, Side::Right, map), 0.15f, 1e-5f);
  EXPECT_NEAR(DistanceToTileBoundary(box, Side::Bottom, map), 0.15f, 1e-5f);
  EXPECT_TRUE(IsTileSidePeak({0, 0}, Side::Right, map));
  EXPECT_FALSE(IsTileSidePeak({0, 0}, Side::Left, map));
  EXPECT_EQ(GetSlopeTileLowerSide(TileColliderInfo::Read("slope0:4 slope1:4", 0)), Side::Left);
}
