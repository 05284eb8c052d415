#include "engine/graphics/LineRenderer.h"

namespace engine {

void LineRenderer::Describe(Fields& fields) {
  Renderer::Describe(fields);
  fields("points", points)("width", width)("color", color);
}

Box LineRenderer::Bounds() const { return {object().Position(), {}}; }
void LineRenderer::Draw(Painter& painter) const {}

}  // namespace engine
