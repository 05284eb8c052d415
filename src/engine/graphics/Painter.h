#pragma once
#include <span>
#include <vector>

#include "engine/graphics/Mesh.h"

namespace engine {

class Renderer;
class Texture;

/// Takes what renderers show to one camera, in drawing order, and joins what can be drawn at once.
class Painter {
 public:
  explicit Painter(const Rect& view) : view(view) {}

  /// What the camera sees of the world. What lies outside may be left out, but need not be.
  const Rect& View() const { return view; }

  /// One picture, by the places of its corners in the world: lower left, lower right, upper left, upper right.
  /// Without a texture it shows the one of the renderer's material.
  void Quad(const Texture* texture, const Vertex (&corners)[4]) { Quads(texture, corners); }
  /// Several, four corners each.
  void Quads(const Texture* texture, std::span<const Vertex> corners);

 private:
  Rect view;
};

}  // namespace engine
