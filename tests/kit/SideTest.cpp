#include "kit/Side.h"

#include "kit/TurnAroundObstacles.h"
#include "support/Logged.h"

#include <gmock/gmock.h>

using engine::Vector3;
using testing::ElementsAre;
using testing::IsEmpty;

TEST(Side, TurnsAndPoints) {
  struct {
    Side side, clockwise, inverted;
    Point step;
    float angle;
  } cases[] = {{Side::Bottom, Side::Left, Side::Top, {0, -1}, 180},
               {Side::Left, Side::Top, Side::Right, {-1, 0}, 90},
               {Side::Top, Side::Right, Side::Bottom, {0, 1}, 0},
               {Side::Right, Side::Bottom, Side::Left, {1, 0}, 270}};
  for (auto& c : cases) {
    EXPECT_EQ(c.side.NextClockwise(), c.clockwise);
    EXPECT_EQ(c.clockwise.NextAntiClockwise(), c.side);
    EXPECT_EQ(c.side.Inverted(), c.inverted);
    EXPECT_EQ(c.side.ToIncrement(), c.step);
    EXPECT_EQ(c.side.ToVector(2), Vector3(c.step) * 2.0f);
    EXPECT_EQ(c.side.ToAngle(), c.angle);
    EXPECT_EQ(Side::FromAngle(c.angle), c.side);
    EXPECT_EQ(Side::FromAngle(c.angle + 360 + 44), c.side);
    EXPECT_EQ(Side::FromVector(c.step), c.side);
    EXPECT_EQ(Side::FromVectorLargest(Vector3(c.step) + Vector3(c.clockwise.ToIncrement()) * 0.9f), c.side);
    EXPECT_EQ(Side::FromDisplacement(c.side.IsPositive() ? 0.1f : -0.1f, c.side.IsHorizontal()), c.side);
  }
  EXPECT_EQ(Side::FromVectorLargest({1, -1, 0}), Side::Bottom) << "a tie is vertical";
}

TEST(Side, ReportsMisuse) {
  Logged log;
  EXPECT_EQ(Side::Invalid.NextClockwise(), Side::Invalid);
  EXPECT_EQ(Side::Invalid.Inverted(), Side::Invalid);
  EXPECT_EQ(Side::FromAngle(-45), Side::Invalid);
  EXPECT_THAT(log.Lines(), IsEmpty());
  EXPECT_EQ(Side::FromInt(7).Inverted(), Side::Invalid);
  EXPECT_EQ(Side::Invalid.ToVector(), Vector3());
  EXPECT_EQ(Side::FromVector({1, 1, 0}), Side::Invalid);
  EXPECT_EQ(Side::FromVector({0, 0, 5}), Side::Invalid);
  EXPECT_EQ(Side::FromDisplacement(0, true), Side::Invalid);
  EXPECT_EQ(Corner::Invalid.NextClockwise(), Corner::Invalid);
  EXPECT_THAT(log.Lines(), ElementsAre("unexpected side", "unexpected side",
                                       "vector should be horizontal or vertical but not diagonal",
                                       "vector should be non-zero in the x or y axis",
                                       "displacement should not be zero", "unexpected corner"));
}

TEST(Side, HasAName) {
  EXPECT_EQ(Side::Left.ToString(), "Left");
  EXPECT_EQ(Side::Invalid.ToString(), "Invalid");
  EXPECT_EQ(Corner::BottomRight.ToString(), "BottomRight");
}

TEST(Point, RoundsVectors) {
  engine::Vector2 place{-0.5f, 2.5f};
  EXPECT_EQ(FloorToPoint(place), (Point{-1, 2}));
  EXPECT_EQ(CeilToPoint(place), (Point{0, 3}));
  EXPECT_EQ(RoundToPoint(place), (Point{0, 2}));
}

TEST(TurnAroundObstacles, TurnsTheCornerOrStops) {
  auto expect = [](const TurnAroundObstacles::Place& place, float position, Side side, bool reachedEnd) {
    EXPECT_FLOAT_EQ(place.walkingOnNormalizedPosition, position);
    EXPECT_EQ(place.floorSide, side);
    EXPECT_EQ(place.reachedFloorEnd, reachedEnd);
  };
  using TurnAroundObstacles::Advance;
  expect(Advance(0.25f, 0.5f, Side::Top, true, true), 0.75f, Side::Top, false);
  expect(Advance(0.75f, 0.5f, Side::Top, true, true), 0.25f, Side::Right, true);
  expect(Advance(0.75f, 0.5f, Side::Top, false, true), 0.25f, Side::Left, true);
  expect(Advance(0.75f, 0.5f, Side::Top, true, false), 1, Side::Top, true);
}
