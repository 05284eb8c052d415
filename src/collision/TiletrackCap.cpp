#include "collision/TiletrackCap.h"

#include "kit/Instances.h"

TiletrackCap* TiletrackCap::IsThereAnyCloserThan(Vector3 point, float distance) {
  return instancesOf<TiletrackCap>.FindFirst(
      [&](const TiletrackCap& cap) { return glm::distance(Flat(cap.object().Position()), Flat(point)) <= distance; });
}
