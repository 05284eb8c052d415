#include "collision/TiletrackCap.h"

std::vector<Ref<TiletrackCap>> TiletrackCap::instances;

TiletrackCap* TiletrackCap::IsThereAnyCloserThan(Vector3 point, float distance) {
  for (const auto& cap : instances)
    if (cap && glm::distance(Flat(cap->object().Position()), Flat(point)) <= distance) return cap;
  return nullptr;
}
