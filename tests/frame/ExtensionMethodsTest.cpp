#include "frame/ExtensionMethods.h"

#include <gmock/gmock.h>

using namespace ExtensionMethods;

TEST(ExtensionMethods, MeasureAlongTheEdgesOfABox) {
  Box box = Box::Between({0, 0, 0}, {4, 2, 0});
  struct {
    Side side;
    Vector3 center, quarter;  // a quarter of the way, clockwise
    float length;
  } cases[] = {{Side::Bottom, {2, 0, 0}, {3, 0, 0}, 4},
               {Side::Left, {0, 1, 0}, {0, 0.5f, 0}, 2},
               {Side::Top, {2, 2, 0}, {1, 2, 0}, 4},
               {Side::Right, {4, 1, 0}, {4, 1.5f, 0}, 2}};
  for (auto& c : cases) {
    EXPECT_EQ(GetEdgeCenter(box, c.side), c.center);
    EXPECT_EQ(GetEdgeCoordinate(box, c.side), Get(c.center, c.side));
    EXPECT_EQ(GetSideLength(box, c.side), c.length);
    EXPECT_EQ(GetEdgeNormalizedDistance(box, c.side, 1), 1 / c.length);
    EXPECT_EQ(GetWorldPositionFromEdgeNormalizedCoordinate(box, 0.25f, c.side, true), c.quarter);
    EXPECT_EQ(GetWorldPositionFromEdgeNormalizedCoordinate(box, 0.75f, c.side, false), c.quarter);
    Vector3 inside = c.quarter - c.side.ToVector(0.5f);
    EXPECT_EQ(GetEdgeNormalizedCoordinate(box, c.side, inside, true), 0.25f);
  }
}

TEST(ExtensionMethods, CompareBoxesWithoutDepth) {
  Box box = Box::Between({0, 0, 0}, {4, 2, 0}), deep = Box::Between({1, 0, 7}, {4, 2, 9});
  EXPECT_TRUE(ContainsNoZ(box, deep));
  EXPECT_FALSE(ContainsNoZ(box, Expanded(box, 0.1f)));
  EXPECT_TRUE(Contains(box, deep)) << "by the corners at depth 0";
  EXPECT_FALSE(Contains(deep, deep));
  EXPECT_TRUE(SameBoundsNoZ(Contract(box, 1, 0, 0, 0), deep));
  EXPECT_FALSE(SameBoundsNoZ(box, deep));
}

TEST(ExtraMaths, RoundsToMultiples) {
  EXPECT_EQ(ExtraMaths::RoundTo(5, false, 12), 10);
  EXPECT_EQ(ExtraMaths::RoundTo(5, true, 12), 15);
  EXPECT_EQ(ExtraMaths::RoundTo(5, true, 10), 10);
  EXPECT_EQ(ExtraMaths::MinAbs(-2, 2), 2);
}
