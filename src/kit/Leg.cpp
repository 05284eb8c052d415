#include "kit/Leg.h"

Leg Leg::Find(const std::vector<Vector2>& points, int step) {
  auto last = static_cast<int>(points.size()) - 1;
  if (last < 1) return {points.at(0), points.at(0)};
  auto point = [&](int i) { return points[static_cast<size_t>(i <= last ? i : 2 * last - i)]; };
  int first = step % (2 * last);
  return {point(first), point(first + 1)};
}
