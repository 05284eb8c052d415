#include "engine/graphics/Mesh.h"

namespace engine {

Mesh::Mesh(std::vector<Vertex> given) : corners(std::move(given)) {
  if (corners.empty()) return;
  Vector2 min = corners[0].position, max = min;
  for (const Vertex& corner : corners) {
    min = glm::min(min, corner.position);
    max = glm::max(max, corner.position);
  }
  bounds.SetMinMax(Vector3(min, 0), Vector3(max, 0));
}

}  // namespace engine
