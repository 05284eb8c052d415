#pragma once
#include "engine/maths/Maths.h"
#include "kit/Easings.h"

/// A place on a way, and how it is reached.
struct PathPoint {
  Vector3 position;
  float duration = 0;  // seconds from the place before
  Easing easing = Easing::Linear;
};
