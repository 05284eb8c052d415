#include "engine/graphics/Drawing.h"

#include "engine/graphics/Camera.h"
#include "engine/graphics/Renderer.h"

namespace engine {

namespace {
std::vector<Renderer*> renderers;
}

std::vector<Camera*>& Drawing::Cameras() {
  static std::vector<Camera*> cameras;
  return cameras;
}

void Drawing::Add(Renderer& renderer) { renderers.push_back(&renderer); }
void Drawing::Remove(Renderer& renderer) { std::erase(renderers, &renderer); }

void Drawing::Frame() {}

}  // namespace engine
