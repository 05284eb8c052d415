#include "collision/TiletrackCap.h"

std::vector<engine::Ref<TiletrackCap>> TiletrackCap::instances;

TiletrackCap* TiletrackCap::IsThereAnyCloserThan(engine::Vector3 point, float distance) {
  for (const auto& cap : instances)
    if (cap && glm::distance(engine::Flat(cap->object().Position()), engine::Flat(point)) <= distance) return cap;
  return nullptr;
}
