#include "engine/graphics/Spline.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(Spline, RunsThroughItsPointsAtConstantSpeedByDistance) {
  std::vector<Vector3> points{{0, 0, 0}, {1, 0, 0}, {1, 3, 0}};
  Spline straight(points, true), curved(points);
  EXPECT_NEAR(straight.Length(), 4, 1e-4f);
  EXPECT_EQ(straight.At(0.5f), points[1]);
  EXPECT_EQ(curved.At(0.5f), points[1]);
  EXPECT_NEAR(glm::distance(straight.AtDistance(0.5f), {1, 1, 0}), 0, 1e-4f);
  EXPECT_GT(curved.Length(), 4);
  for (const Spline* spline : {&straight, &curved}) {
    EXPECT_EQ(spline->AtDistance(0), points[0]);
    EXPECT_EQ(spline->AtDistance(1), points[2]);
    for (float share = 0; share < 0.95f; share += 0.05f)
      EXPECT_LE(glm::distance(spline->AtDistance(share), spline->AtDistance(share + 0.05f)), spline->Length() * 0.051f);
  }
  EXPECT_EQ(Spline().AtDistance(0.5f), Vector3());
}
