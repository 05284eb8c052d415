#pragma once
#include "engine/graphics/Mesh.h"
#include "engine/graphics/Renderer.h"

namespace engine {

/// Draws a mesh at its object's place, turned and scaled with it.
class MeshRenderer : public Renderer {
 public:
  std::shared_ptr<const Mesh> mesh;

  Box Bounds() const override;

 protected:
  void Draw(Painter& painter) const override;
};

}  // namespace engine
