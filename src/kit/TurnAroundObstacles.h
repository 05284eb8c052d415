#pragma once
#include "kit/Side.h"

/// A walk along the edges of a box, with no obstacles on them.
namespace TurnAroundObstacles {

struct Place {
  float walkingOnNormalizedPosition;  // along the edge in the direction of travel, 0 to 1
  Side floorSide;
  bool reachedFloorEnd;
};

/// Stops at the end of the edge, or goes on round the corner. `distanceNormalized` is a share of the edge.
Place Advance(float walkingOnNormalizedPosition, float distanceNormalized, Side floorSide, bool isMovingClockwise,
              bool continueAfterHoleOrWall);

}  // namespace TurnAroundObstacles
