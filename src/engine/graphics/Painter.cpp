#include "engine/graphics/Painter.h"

namespace engine {

void Painter::Quads(const Texture* texture, std::span<const Vertex> corners) {}

}  // namespace engine
