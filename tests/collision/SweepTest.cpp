#include "support/Bodies.h"
#include "support/Level.h"

#include <gmock/gmock.h>

using Collision::Obstacle, Collision::ObstacleSearch, Collision::SearchPriority;
using engine::Box, engine::Vector2, engine::Vector3;

namespace {

constexpr float none = -1;

/// What counts as an obstacle besides solid faces.
enum Also { Nothing, Walking, Liquids, Hurting };

struct Sweep {
  std::vector<std::string> rows;  // the box stands in the cell 1, 0.1 away from its edges
  Side side;
  float distance, expected;
  Also also = Nothing;
};

}  // namespace

TEST(Sweep, StopsAtTheFirstTileThatIsSolidOnThatSide) {
  const Sweep sweeps[] = {
      {{"1", "#"}, Side::Bottom, 1, 0.1f},
      {{"1", "="}, Side::Bottom, 1, 0.1f},
      {{"=", "1"}, Side::Top, 1, none},
      {{"#", "1"}, Side::Top, 1, 0.1f},
      {{"1="}, Side::Right, 1, none},
      {{"1#"}, Side::Right, 1, 0.1f},
      {{"#..1"}, Side::Left, -1, 0.9f},

      // The search looks at whole cells.
      {{"1", ".", "#"}, Side::Bottom, 0.38f, none},
      {{"1", ".", "#"}, Side::Bottom, 0.4f, 0.5f},

      // A slope is met by the foot on its high side, and walked up from the side.
      {{"1", "/"}, Side::Bottom, 1, 0.2f},
      {{"1", "\\"}, Side::Bottom, 1, 0.2f},
      {{"1/"}, Side::Right, 1, 0.1f},
      {{"1/"}, Side::Right, 1, none, Walking},
      {{"1/#"}, Side::Right, 1, none, Walking},
      {{"1\\"}, Side::Right, 1, 0.1f, Walking},
      {{"1#/"}, Side::Right, 1, 0.1f, Walking},

      {{"1", "~"}, Side::Bottom, 1, none},
      {{"1", "~"}, Side::Bottom, 1, 0.1f, Liquids},
      {{"1%"}, Side::Right, 1, none},
      {{"1%"}, Side::Right, 1, 0.1f, Hurting},
  };
  for (const Sweep& sweep : sweeps) {
    Level level(sweep.rows);
    ObstacleSearch search;
    search.searchDirection = sweep.side;
    search.searchDistance = sweep.distance;
    search.collideAgainst = Collision::CollideAgainst::Tiles;
    search.canMoveHorizontallyThroughUphillSlopeTiles = sweep.also == Walking;
    search.considerNonSolidFxTilesToBeSolid = sweep.also == Liquids;
    search.stopAtNonsolidHurtsTouchObstacles = sweep.also == Hurting;
    TileMapList tileMaps{&level.Map()};
    search.tileMaps = &tileMaps;
    Obstacle found;
    bool isFound = Collision::FindObstacle(Box(level.At('1'), {0.2f, 0.2f, 1}), search, found);
    std::string drawing = testing::PrintToString(sweep.rows) + " towards " + std::to_string(sweep.side.ToInt());
    EXPECT_EQ(isFound, sweep.expected != none) << drawing;
    EXPECT_NEAR(found.distance, sweep.expected, 1e-5f) << drawing;
  }
}

TEST(Sweep, FindsSpritesAheadButNotThoseItTouches) {
  Level level({"....."});
  Box box({}, {1, 1, 1});
  struct {
    Vector2 place;  // of a block of 1 x 1
    Side side;
    float expected;
  } const cases[] = {
      {{2, 0}, Side::Right, 1},         {{2, 1}, Side::Right, 1},      {{2, 1.01f}, Side::Right, none},
      {{1, 0}, Side::Right, none},      {{2, 0}, Side::Left, none},    {{0, 1.5f}, Side::Top, 0.5f},
      {{0, -1.5f}, Side::Bottom, 0.5f}, {{0, -9}, Side::Bottom, none},
  };
  for (const auto& expected : cases) {
    GenericSprite& block = Bodies::AddBlock(Vector3(expected.place, 0), {1, 1});
    SpriteList ignored{&block};
    ObstacleSearch search;
    search.searchDirection = expected.side;
    search.searchDistance = 3;
    search.collideAgainst = Collision::CollideAgainst::Sprites;
    search.sprites = &Sprite::solidSprites;
    Obstacle found;
    Collision::FindObstacle(box, search, found);
    EXPECT_FLOAT_EQ(found.distance, expected.expected) << expected.place.x << ", " << expected.place.y;
    search.ignoreSprites = &ignored;
    EXPECT_FALSE(Collision::FindObstacle(box, search, found));
    block.object().Destroy();
    level.Run(0.02f);
  }
}

TEST(Sweep, ChoosesByPriorityAmongObstaclesAtTheSameDistance) {
  // Upwards against a plain tile and two sprites. Each sprite: s stuns from below, h hurts from below, q squashes.
  struct {
    SearchPriority priority;
    std::string_view first, second;
    int expected;  // 0: the tile
  } const cases[] = {
      {SearchPriority::PreferStunBottomOverHurtsTouch, "h", "s", 2},
      {SearchPriority::PreferStunBottomOverHurtsTouch, "s", "h", 1},
      {SearchPriority::PreferStunBottomOverHurtsTouch, "", "h", 2},
      {SearchPriority::PreferHurtsTouchOverStunBottom, "h", "s", 1},
      {SearchPriority::PreferHurtsTouchOverStunBottom, "s", "", 1},
      {SearchPriority::PreferHurtsTouchOverStunBottom, "", "", 0},
      {SearchPriority::PreferCanSquashMainCharacter, "", "q", 0},
      {SearchPriority::PreferCanSquashMainCharacter, "", "qh", 2},
  };
  for (const auto& expected : cases) {
    Level level({"#", ".", "."});
    Box ceiling = TileCollision::GetTileBounds({0, 2}, level.Map());
    std::vector<Sprite*> obstacles{nullptr};
    for (std::string_view kind : {expected.first, expected.second}) {
      SpriteColliderInfo info = Bodies::Solid();
      info.stunBottom = kind.find('s') != kind.npos;
      info.hurtsTouchBottom = kind.find('h') != kind.npos;
      info.canSquashMainCharacter = kind.find('q') != kind.npos;
      obstacles.push_back(&Bodies::AddBlock(ceiling.center, engine::Flat(ceiling.Size()), info));
    }
    ObstacleSearch search;
    search.searchDirection = Side::Top;
    search.searchPriority = expected.priority;
    TileMapList tileMaps{&level.Map()};
    search.tileMaps = &tileMaps;
    search.sprites = &Sprite::solidSprites;
    Obstacle found;
    ASSERT_TRUE(Collision::FindObstacle(Box({}, {0.2f, 0.2f, 1}), search, found));
    EXPECT_EQ(found.sprite, obstacles[static_cast<size_t>(expected.expected)])
        << static_cast<int>(expected.priority) << ": " << expected.first << " or " << expected.second;
  }
}

TEST(Sweep, FindsTheFirstGapInSolids) {
  Level level({"1##~"});
  TileMapList tileMaps{&level.Map()};
  ObstacleSearch search;
  search.searchDirection = Side::Right;
  search.tileMaps = &tileMaps;
  search.sprites = &Sprite::solidSprites;
  Box box(level.At('1') + Vector3(0.4f, 0, 0), {0.2f, 0.2f, 50});
  Obstacle found;
  ASSERT_TRUE(Collision::FindNonSolid(box, search, found));
  EXPECT_EQ(found.iTile, (Point{3, 0}));
  EXPECT_NEAR(found.distance, 0.5f, 1e-5f);
  search.searchDirection = Side::Left;
  EXPECT_FALSE(Collision::FindNonSolid(box, search, found));
  GenericSprite& block = Bodies::AddBlock(box.center, {0.1f, 0.1f});
  ASSERT_TRUE(Collision::FindNonSolid(box, search, found));
  EXPECT_EQ(found.sprite, &block);
  EXPECT_NEAR(found.distance, 0.05f, 1e-5f);
}

TEST(Sweep, BoxesThatTouchDontCollide) {
  EXPECT_TRUE(Collision::BoxAgainstBoxCollision({0, 0}, {1, 1}, {0.9f, 1.4f}, {1, 2}));
  EXPECT_FALSE(Collision::BoxAgainstBoxCollision({0, 0}, {1, 1}, {1, 0}, {1, 1}));
  EXPECT_FALSE(Collision::BoxAgainstBoxCollision({0, 0}, {1, 1}, {0, -1.5f}, {1, 2}));
}

TEST(Sweep, MovesAnObjectUpToAWall) {
  Level level({"1...#"});
  engine::Object& object = *engine::Scenes::New("stone", level.At('1'));
  auto move = [&](float distance) {
    return Collision::Move(object, Box(object.Position(), {0.4f, 0.4f, 1}), Side::Right, distance,
                           Collision::CollideAgainst::Tiles, false);
  };
  EXPECT_TRUE(move(0.4f));
  EXPECT_FALSE(move(4));
  EXPECT_NEAR(object.Position().x, level.CellCenter(3, 0).x - 0.002f, 1e-5f);
}

TEST(Sweep, ChecksLinesOfSight) {
  Level level({"1..#.2"});
  Bodies::AddBlock(level.At('1') + Vector3(0.6f, 0, 0), {0.2f, 0.2f});
  TileMapList tileMaps{&level.Map()};
  Obstacle found;
  auto isClear = [&](char from, char to) {
    return Collision::CheckLineSegment(level.At(from), level.At(to), tileMaps, Sprite::solidSprites, nullptr, found);
  };
  EXPECT_FALSE(isClear('1', '2'));
  EXPECT_TRUE(found.sprite);
  EXPECT_NEAR(found.distance, 0.5f, 1e-5f);
  EXPECT_FALSE(isClear('2', '1'));
  EXPECT_TRUE(found.tileObstacle);
  EXPECT_NEAR(found.distance, 0.6f, 1e-5f);
  EXPECT_TRUE(Collision::CheckLineSegment(level.At('2'), level.At('2') + Vector3(0, 1, 0), tileMaps,
                                          Sprite::solidSprites, nullptr, found));
}
