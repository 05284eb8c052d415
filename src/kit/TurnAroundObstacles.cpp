#include "kit/TurnAroundObstacles.h"

#include "kit/Logging.h"

TurnAroundObstacles::Place TurnAroundObstacles::Advance(float position, float distance, Side floorSide,
                                                        bool isMovingClockwise, bool continueAfterHoleOrWall) {
  if (distance < 0) Logging::LogError("distance should be positive or zero");
  if (distance <= 0) return {position, floorSide, false};
  float end = position + distance;
  if (end < 1) return {end, floorSide, false};
  if (!continueAfterHoleOrWall) return {1, floorSide, true};
  return {end - std::floor(end), floorSide.Next(isMovingClockwise), true};
}
