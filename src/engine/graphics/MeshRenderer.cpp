/*
 * Hands the corners of its mesh to the painter with the object's matrix, unless they are out of
 * view.
 */
#include "engine/graphics/MeshRenderer.h"

#include "engine/graphics/Painter.h"

namespace engine {

Box MeshRenderer::Bounds() const { return object().ToWorld(mesh ? mesh->Bounds() : Box()); }

void MeshRenderer::Draw(Painter& painter) const {
  if (mesh && painter.Sees(Bounds())) painter.Quads(nullptr, mesh->Corners(), object().LocalToWorld());
}

}  // namespace engine
