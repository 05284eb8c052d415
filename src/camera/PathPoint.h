#pragma once
#include "kit/Platform.h"

/// A point on a path, and how it is reached.
struct PathPoint {
  Vector3 position;
  float duration = 0;  // seconds from the place before
  Easing easing = Easing::Linear;
};
