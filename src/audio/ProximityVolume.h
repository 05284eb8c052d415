#pragma once
#include "engine/maths/Box.h"

/// How loud something is heard at a point or a box: 1 at or inside `innerDistance` from the view, 0 from
/// `outerDistance` on; -1 while nobody plays.
float ProximityVolume(engine::Vector3 point, float innerDistance, float outerDistance);
float ProximityVolume(const engine::Box& box, float innerDistance, float outerDistance);
