#include "collision/TileTrackPath.h"

#include "support/Level.h"

#include <gtest/gtest.h>

using engine::Vector3;

namespace {

constexpr float tile = 0.4f, bend = 0.1f * engine::pi;  // lengths of a straight piece and of a quarter circle

void ExpectNear(Vector3 found, Vector3 expected, const char* what) {
  EXPECT_NEAR(found.x, expected.x, 1e-3f) << what;
  EXPECT_NEAR(found.y, expected.y, 1e-3f) << what;
}

}  // namespace

TEST(TileTrack, RunsFromEndToEndInEitherDirection) {
  Level level({".ooooooo."});
  for (bool forward : {true, false}) {
    TileTrack track({&level.Map(), 1, {forward ? 1 : 4, 0}, forward}, 0.1f);
    float length = forward ? 7 * tile : 4 * tile;
    EXPECT_FALSE(track.IsLooping());
    EXPECT_NEAR(track.Length(), length - 0.1f, 1e-4f);
    Vector3 start = level.CellCenter(forward ? 1 : 4, 0) + Vector3(forward ? -0.1f : 0.1f, 0, 0);
    Vector3 end = start + Vector3(forward ? track.Length() : -track.Length(), 0, 0);
    ExpectNear(track.EvaluateNormalised(0), start, "start");
    ExpectNear(track.EvaluateNormalised(1), end, "end");
    ExpectNear(track.EvaluateAtDistance(track.Length()), end, "the whole length is the end, not the start");
    ExpectNear(track.EvaluateNormalNormalised(0.5f), {0, forward ? 1 : -1, 0}, "to the left of the ride");
  }
}

TEST(TileTrack, JoinsARingIntoALoop) {
  Level level({"oooo", "o..o", "oooo"});
  TrackTile start{&level.Map(), 1, {1, 0}, true};
  TileTrack ring(start, 0);
  EXPECT_TRUE(ring.IsLooping());
  EXPECT_EQ(ring.TileCount(), 10);
  EXPECT_NEAR(ring.Length(), 6 * tile + 4 * bend, 1e-3f);
  ExpectNear(ring.EvaluateNormalised(0.5f), level.CellCenter(3, 2) - Vector3(tile / 2, 0, 0), "the far side");
  ExpectNear(ring.EvaluateNormalised(1.5f), ring.EvaluateNormalised(0.5f), "another lap");
  Vector3 before = ring.EvaluateNormalised(0);
  for (float t = 0; t < 1; t += 0.01f) {
    Vector3 now = ring.EvaluateNormalised(t);
    EXPECT_LT(glm::distance(before, now), 0.05f) << "no jump at " << t;
    before = now;
  }

  TileTrack open(start, 0, 0.4f);
  EXPECT_FALSE(open.IsLooping()) << "a skipped end opens it";
  EXPECT_NEAR(open.Length(), ring.Length() - 0.4f, 1e-4f);
}

TEST(TileTrack, KnowsWhichRidesRepeatWithoutAJump) {
  Level level({"1ooo.", ".o.o.", ".ooo.", ".....", "2oooo"});
  const Curve along({{0, 0}, {1, 1}}), toAndFro({{0, 0}, {0.5f, 1}, {1, 0}});
  struct Case {
    char start;
    const Curve& curve;
    bool isContinuous;
  };
  for (const Case& each : {Case{'1', along, true}, {'2', along, false}, {'2', toAndFro, true}}) {
    int x, y;
    level.Map().CellAt(level.At(each.start), x, y);
    TileTrackPath path{.tileTrackTileMap = &level.Map(), .tileTrackLayer = 1, .iTileTrack = {x + 1, y}};
    path.tileTrackStartDistanceAlongTile = 0;
    EXPECT_EQ(TrajectoryIsContinuous(each.curve, *path.Build()), each.isContinuous) << each.start;
  }
}

TEST(TileTrack, FindsTheNearestRail) {
  Level level({"ooooo", ".....", "ooooo"});
  Vector3 from = level.CellCenter(2, 1), up = from + Vector3(0, 1, 0);
  auto found = TileTrack::FindClosestPointAlongTrackOnLineSegment({level.Map()}, from + Vector3(0, 0.1f, 0), up, 0.1f);
  ASSERT_TRUE(found.IsFound());
  EXPECT_EQ(found.tile.iTile, (Point{2, 2}));
  EXPECT_NEAR(found.distanceAlongTile, tile / 2, 0.02f);
  EXPECT_NEAR(found.distance, 0, 0.01f);
}
