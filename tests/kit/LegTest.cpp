#include "kit/Leg.h"

#include <gtest/gtest.h>

using engine::Vector2;

TEST(Leg, LeadsThereAndBack) {
  const std::vector<Vector2> points{{0, 0}, {1, 0}, {3, 1}};
  const int visited[] = {0, 1, 2, 1, 0, 1};
  for (int step = 0; step < 5; ++step) {
    Leg leg = Leg::Find(points, step);
    EXPECT_EQ(leg.start, points[static_cast<size_t>(visited[step])]) << step;
    EXPECT_EQ(leg.end, points[static_cast<size_t>(visited[step + 1])]) << step;
  }
  EXPECT_EQ(Leg::Find({{2, 2}}, 3).end, Vector2(2, 2)) << "a single point";
  EXPECT_GT(Leg::Find(points, 1).HopHeight(), Leg::Find(points, 0).HopHeight());
}
