#include "engine/graphics/MeshRenderer.h"

namespace engine {

Box MeshRenderer::Bounds() const {
  if (!mesh) return {object().Position(), {}};
  Matrix place = object().LocalToWorld();
  Vector3 extents = mesh->Bounds().extents;
  Box bounds{Vector3(place * Vector4(mesh->Bounds().center, 1)), {}};
  for (int axis : {0, 1}) bounds.extents += glm::abs(Vector3(place[axis]) * extents[axis]);
  return bounds;
}

void MeshRenderer::Draw(Painter& painter) const {
  if (!mesh) return;
  Box bounds = Bounds();
  Rect view = painter.View();
  if (bounds.Overlaps(Box::Between(Vector3(view.min, bounds.center.z), Vector3(view.Max(), bounds.center.z))))
    painter.Quads(nullptr, mesh->Corners(), object().LocalToWorld());
}

}  // namespace engine
