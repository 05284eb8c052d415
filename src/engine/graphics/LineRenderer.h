#pragma once
#include "engine/graphics/Renderer.h"

namespace engine {

/// A line through points. The texture runs along it once, or as often as the material's main texture scale says.
class LineRenderer : public Renderer {
 public:
  std::vector<Vector3> points;  // in the world
  float width = 0.05f;
  Color color;

  void Describe(Fields& fields) override;
  Box Bounds() const override;

 protected:
  void Draw(Painter& painter) const override;
};

}  // namespace engine
