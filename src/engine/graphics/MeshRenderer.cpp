#include "engine/graphics/MeshRenderer.h"

namespace engine {

Box MeshRenderer::Bounds() const { return {object().Position(), {}}; }
void MeshRenderer::Draw(Painter& painter) const {}

}  // namespace engine
