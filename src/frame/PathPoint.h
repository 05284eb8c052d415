#pragma once
#include "engine/maths/Easings.h"
#include "engine/maths/Maths.h"

/// A place on a way, and how it is reached.
struct PathPoint {
  engine::Vector3 position;
  float duration = 0;  // seconds from the place before
  engine::Easing easing = engine::Easing::Linear;
};
