#include "collision/TiletrackCap.h"

Instances<TiletrackCap> TiletrackCap::instances;

TiletrackCap* TiletrackCap::IsThereAnyCloserThan(Vector3 point, float distance) {
  return instances.FindFirst(
      [&](const TiletrackCap& cap) { return glm::distance(Flat(cap.object().Position()), Flat(point)) <= distance; });
}
