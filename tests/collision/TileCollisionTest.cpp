#include "collision/TileCollision.h"

#include "collision/TileMaps.h"
#include "support/Level.h"

#include <gmock/gmock.h>

using namespace TileCollision;

namespace {

constexpr float gap = 0.05f;  // between a box of `size` in the centre of a cell and the cell's border
constexpr Vector3 size{0.3f, 0.3f, 50};
constexpr Vector3 wide{0.7f, 0.3f, 50};  // reaches into both neighbours

}  // namespace

TEST(TileCollision, ABoxMeetsTheFirstTileInItsWay) {
  using enum Collision::SearchPriority;
  struct Case {
    const char* name;
    std::vector<std::string> rows;  // the box is at the 0
    TileSearch search;
    Point tile;
    float distance;
    Vector3 boxSize = size;
  } cases[] = {
      {"a floor", {"0", ".", "#"}, {Side::Bottom}, {0, 0}, gap + 0.4f},
      {"within reach", {"0", ".", "#"}, {.searchDirection = Side::Bottom, .searchDistance = 0.4f}, {0, 0}, gap + 0.4f},
      {"out of reach", {"0", ".", "#"}, {.searchDirection = Side::Bottom, .searchDistance = 0.39f}, Point::none, -1},
      {"a wall", {".0..#"}, {Side::Right}, {4, 0}, gap + 0.8f},
      {"the map's end", {".0..#"}, {Side::Left}, Point::none, -1},
      {"a ledge from above", {"0", "="}, {Side::Bottom}, {0, 0}, gap},
      {"a ledge from below", {"=", "0"}, {Side::Top}, Point::none, -1},
      {"a ledge, sides and all",
       {"0="},
       {.searchDirection = Side::Right, .considerPartiallySolidToBeSolid = true},
       {1, 0},
       gap},
      {"lava", {"0", "%"}, {Side::Bottom}, Point::none, -1},
      {"lava that hurts",
       {"0", "%"},
       {.searchDirection = Side::Bottom, .considerAllHurtsTouchToBeSolid = true},
       {0, 0},
       gap},
      {"water", {"0", "~"}, {.searchDirection = Side::Bottom, .considerNonSolidFxTilesToBeSolid = true}, {0, 0}, gap},
      {"the last of equals", {".0.", "###"}, {Side::Bottom}, {2, 0}, gap, wide},
      {"what hurts before it", {".0.", "^##"}, {Side::Bottom}, {0, 0}, gap, wide},
      {"the flat before the slope", {".0.", "##\\"}, {Side::Bottom}, {1, 0}, gap, wide},
      {"a slope under the box's higher edge", {"0", "/"}, {Side::Bottom}, {0, 0}, gap + 0.05f},
      {"the way out of a block",
       {"###0", ".#.."},
       {.searchDirection = Side::Left, .searchForSolidTile = false},
       Point::none,
       -1},
      {"a slope's side", {"0/"}, {Side::Right}, {1, 0}, gap},
      {"a slope that it can walk up",
       {"0/##"},
       {.searchDirection = Side::Right, .canMoveHorizontallyThroughUphillSlopeTiles = true},
       Point::none,
       -1},
      {"the high side of a slope",
       {"0\\"},
       {.searchDirection = Side::Right, .canMoveHorizontallyThroughUphillSlopeTiles = true},
       {1, 0},
       gap},
  };
  for (const Case& c : cases) {
    Level level(c.rows);
    FoundTile found;
    EXPECT_EQ(FindClosestTileInDirection({level.At('0'), c.boxSize}, c.search, level.Map(), found),
              c.tile != Point::none)
        << c.name;
    EXPECT_EQ(found.iTile, c.tile) << c.name << ": " << found.iTile.ToString();
    EXPECT_NEAR(found.distance, c.distance, 1e-4f) << c.name;
  }
}

TEST(TileCollision, IgnoresWhatItIsToldTo) {
  Level level({"0.", "##", "##"});
  std::vector<Tile> ignored{{{0, 1}, &level.Map()}};
  FoundTile found;
  Box box(level.At('0'), size), none({}, Vector3(-1));
  EXPECT_TRUE(
      FindClosestTileInDirection(box, {.searchDirection = Side::Bottom, .ignoreTiles = &ignored}, level.Map(), found));
  EXPECT_EQ(found.iTile, Point::zero);
  for (Side side : {Side::Bottom, Side::Left, Side::Top, Side::Right})
    EXPECT_FALSE(FindClosestTileInDirection(none, {side}, level.Map(), found)) << "a box that is no box";
}

TEST(TileCollision, PrefersByWhatIsAsked) {
  auto read = [](const char* text) { return TileColliderInfo::Read(text, 0); };
  auto plain = read("solidbottom:1"), stuns = read("solidbottom:1 stunbottom:1"),
       hurts = read("solidbottom:1 hurtstouchbottom:1"), squashes = read("solidbottom:1 cansquashmaincharacter:1"),
       water = read("fxname:water");
  using enum Collision::SearchPriority;
  struct {
    Collision::SearchPriority priority;
    TileColliderInfo first, second;
  } cases[] = {{PreferStunBottomOverHurtsTouch, stuns, hurts},
               {PreferHurtsTouchOverStunBottom, hurts, stuns},
               {PreferCanSquashMainCharacter, squashes, hurts},
               {PreferHurtsTouchOverStunBottom, water, plain}};
  for (auto& c : cases) {
    EXPECT_TRUE(KeepNewTile(Side::Top, 1, c.second, 1, c.first, c.priority));
    EXPECT_FALSE(KeepNewTile(Side::Top, 1, c.first, 1, c.second, c.priority));
    EXPECT_TRUE(KeepNewTile(Side::Top, 1, c.first, 0.9f, c.second, c.priority)) << "nearer wins in any case";
  }
}

TEST(TileCollision, TellsWhatABoxStandsIn) {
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
  EXPECT_EQ(GetOverlappingFxTile(boxAt('2'), &map, false), TileFxNames::Lava) << "lower rows first";
  EXPECT_EQ(GetOverlappingFxTile(boxAt('3'), &map, false), TileFxNames::Water);
  EXPECT_EQ(GetOverlappingFxTile(boxAt('1'), &map, false), TileFxNames::None);
  EXPECT_EQ(GetOverlappingFxTile(boxAt('1'), nullptr, false), TileFxNames::None);

  float distance;
  EXPECT_TRUE(CheckLineSegment(level.At('0'), level.At('3') + Vector3(0, 0.4f, 0), map, iTile, distance));
  EXPECT_FALSE(CheckLineSegment(level.At('3') + Vector3(0, 0.4f, 0), level.At('1'), map, iTile, distance));
  EXPECT_EQ(iTile, (Point{2, 1}));
  EXPECT_NEAR(distance, 0.2f, 1e-5f);
  EXPECT_EQ(GetTileIndex(map.CellPosition(0, 0) - Vector3(0.1f, -0.1f, 0), map), (Point{-1, 0}));
}

TEST(TileCollision, FloorsGoOnAcrossSlopes) {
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
    const TileColliderInfo& info = *FindInfo(c.from, map);
    EXPECT_EQ(FindNextTileIndex(c.movingRight, c.from, info, map), c.next) << c.from.ToString();
    EXPECT_EQ(FindNextTileIndexProjectDown(c.movingRight, c.from, info, map), c.nextDown) << c.from.ToString();
  }
  Level step({"...", ".##", "/##"});
  EXPECT_EQ(FindNextTileIndex(true, {0, 0}, *FindInfo({0, 0}, step.Map()), step.Map()), (Point{1, 1})) << "up the step";
}

TEST(TileCollision, SlopesHaveTheirHeights) {
  Level level({"/\\"});
  const engine::TileMap& map = level.Map();
  float bottom = map.CellPosition(0, 0).y;
  EXPECT_NEAR(GetTileTop(0.25f, Point::zero, map), bottom + 0.1f, 1e-5f);
  EXPECT_NEAR(GetTileTop(level.CellCenter(1, 0), Point::zero, map), bottom + 0.4f, 1e-5f) << "beyond its edge";
  EXPECT_TRUE(IsTileSidePeak({0, 0}, Side::Right, map));
  EXPECT_FALSE(IsTileSidePeak({0, 0}, Side::Left, map));
  EXPECT_EQ(GetSlopeTileLowerSide(TileColliderInfo::Read("slope0:4 slope1:4", 0)), Side::Left);
}
