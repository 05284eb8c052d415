#include "engine/maths/Random.h"
#include "support/Bodies.h"
#include "support/Level.h"

#include <gtest/gtest.h>

using engine::Box, engine::Vector2, engine::Vector3, engine::Random::Range;

namespace {

/// A random level with a border of solid tiles, balls in free places, and blocks that move to and fro.
struct Crowd {
  static constexpr int width = 30, height = 24;

  explicit Crowd(int seed) : level(MakeRows(seed)) {
    engine::Random::Seed(seed);
    for (int i = 0; i < 12; ++i)
      blocks.push_back({Bodies::AddBlock(FreePlace(), BlockSize(), BlockInfo()), Velocity()});
    for (int i = 0; i < 6; ++i) fixed.push_back(&Bodies::AddBlock(FreePlace(), BlockSize(), BlockInfo()));
    for (int i = 0; i < 30; ++i) balls.push_back(&Bodies::AddBall(FreePlace(), Range(0.2f, 0.6f)));
    for (PhysicsSprite* ball : balls) ball->Body().velocity = {Velocity() * 20.0f, 0};
  }

  static std::vector<std::string> MakeRows(int seed) {
    engine::Random::Seed(seed);
    std::vector<std::string> rows(height, std::string(width, '.'));
    for (int y = 0; y < height; ++y)
      for (int x = 0; x < width; ++x) {
        bool isEdge = x == 0 || y == 0 || x == width - 1 || y == height - 1;
        if (isEdge || Range(0, 8) == 0) At(rows, x, y) = isEdge ? '#' : "##=/\\~^%"[Range(0, 8)];
      }
    return rows;
  }
  static char& At(std::vector<std::string>& rows, int x, int y) {
    return rows[static_cast<size_t>(y)][static_cast<size_t>(x)];
  }

  static Vector2 Velocity() { return {Range(-0.03f, 0.03f), Range(-0.03f, 0.03f)}; }
  static Vector2 BlockSize() { return {Range(0.3f, 2.0f), Range(0.3f, 1.0f)}; }
  static SpriteColliderInfo BlockInfo() {
    SpriteColliderInfo info = Bodies::Solid();
    info.stickyTop = Range(0, 2) == 0;
    info.canSquashMainCharacter = true;
    return info;
  }
  Vector3 FreePlace() const {
    for (;;) {
      Vector3 place = level.CellCenter(Range(2, width - 2), Range(2, height - 2));
      Box around(place, {0.8f, 0.8f, 50});
      TileMapList tileMaps{&level.Map()};
      if (!Collision::CheckIntersectsSolid(around, Collision::CollideAgainst::TilesAndSprites, true, true,
                                           Sprite::allSprites, tileMaps))
        return place;
    }
  }

  void Step(int frame) {
    for (auto& [block, velocity] : blocks) Bodies::Move(block, frame / 60 % 2 == 0 ? velocity : -velocity);
    level.Run(1 / 60.0f);
  }

  /// Whether a ball is more than 0.05 deep in solid tiles, slopes included, or in a block that never moves.
  bool IsInsideSolid(const PhysicsSprite& ball) const {
    Box core = ball.Body().MakeBounds();
    core.Expand(Vector3(-0.1f, -0.1f, 0));
    for (const GenericSprite* block : fixed)
      if (block->Bounds().Overlaps(core)) return true;
    Point low = TileCollision::GetTileIndex(core.Min(), level.Map()),
          high = TileCollision::GetTileIndex(core.Max(), level.Map());
    for (int y = low.y; y <= high.y; ++y)
      for (int x = low.x; x <= high.x; ++x) {
        auto* tile = TileCollision::FindInfo({x, y}, level.Map());
        if (!tile || !tile->IsTotallySolid()) continue;
        bool risesLeft = tile->isSlope && tile->slope1 > tile->slope0;
        if (core.Min().y < TileCollision::GetTileTop(risesLeft ? core.Min() : core.Max(), {x, y}, level.Map()))
          return true;
      }
    return false;
  }

  std::vector<GenericSprite*> fixed;
  Level level;
  struct Block {
    GenericSprite& sprite;
    Vector2 velocity;  // units a frame
  };
  std::vector<Block> blocks;
  std::vector<PhysicsSprite*> balls;
};

}  // namespace

TEST(CollisionFuzz, KeepsBodiesOutOfSolids) {
  std::vector<Vector3> ends[2];
  for (auto& run : ends)
    for (int seed = 1; seed <= 8; ++seed) {
      Crowd crowd(seed);
      for (int frame = 0; frame < 600; ++frame) {
        crowd.Step(frame);
        for (PhysicsSprite* ball : crowd.balls) {
          Vector3 place = ball->object().Position();
          ASSERT_TRUE(std::isfinite(place.x) && std::isfinite(place.y)) << "seed " << seed << ", frame " << frame;
          ASSERT_TRUE(ball->IsSquashed() || !crowd.IsInsideSolid(*ball))
              << "seed " << seed << ", frame " << frame << ", at " << place.x << ", " << place.y;
        }
      }
      for (PhysicsSprite* ball : crowd.balls) run.push_back(ball->object().Position());
    }
  EXPECT_EQ(ends[0], ends[1]) << "equal seeds give equal runs";
}

TEST(CollisionFuzz, TheIndexedSearchFindsWhatALinearOneFinds) {
  Crowd crowd(1);
  int found = 0;
  for (int frame = 0; frame < 300; ++frame) {
    crowd.Step(frame);
    SpriteList oneByOne = Sprite::solidSprites;
    Collision::ObstacleSearch search;
    search.collideAgainst = Collision::CollideAgainst::Sprites;
    search.searchDirection = Side::FromInt(frame % 4);
    search.searchDistance = frame % 7 == 0 ? -1 : Range(0.0f, 6.0f);
    Box box({Range(0.0f, 12.0f), Range(0.0f, 9.0f), 0}, {Range(0.0f, 2.0f), Range(0.0f, 2.0f), 50});
    Collision::Obstacle near, expected;
    search.sprites = &Sprite::solidSprites;
    found += Collision::FindObstacle(box, search, near);
    search.sprites = &oneByOne;
    Collision::FindObstacle(box, search, expected);
    ASSERT_EQ(near.sprite, expected.sprite) << "frame " << frame;
  }
  EXPECT_GT(found, 50);
}
