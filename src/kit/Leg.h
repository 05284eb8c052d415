#pragma once
#include "kit/Platform.h"

/// One leg of a path that leads along points, there and back: with three points 0 to 1, 1 to 2, 2 to 1, 1 to 0...
struct Leg {
  Vector2 start, end;

  /// With a single point, it is both ends.
  static Leg Find(const std::vector<Vector2>& points, int step);

  /// The point at a share of the leg, raised by `up` units.
  Vector2 At(float along, float up = 0) const { return Lerp(start, end, Clamp01(along)) + Vector2(0, up); }
  /// The height of a hop along this leg: longer ones are higher.
  float HopHeight() const { return Lerp(2, 2.8f, InverseLerp(0.94f, 2, glm::distance(start, end))); }
};
