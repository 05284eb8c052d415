#pragma once
#include "engine/maths/Box.h"

/// How loud the heroine hears something at a point or a box, as her `FindVolume` tells; -1 without her.
float ProximityVolume(engine::Vector3 point, float innerDistance, float outerDistance);
float ProximityVolume(const engine::Box& box, float innerDistance, float outerDistance);
