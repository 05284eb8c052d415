#pragma once
#include <vector>

#include "engine/maths/Maths.h"

namespace engine {

struct Vertex {
  Vector2 position;
  Vector2 uv;  // 0 to 1 from the texture's upper left corner
  ByteColor color;
};

/// Whether the part of a texture that a picture shows has holes, covers all behind it, or is plain white.
enum class Fill { Holes, Full, White };

/// Pictures that are drawn together, by their corners: for each the lower left, lower right, upper left and
/// upper right one. Strips and other shapes are made of them too.
class Mesh {
 public:
  explicit Mesh(std::vector<Vertex> corners);

  const std::vector<Vertex>& Corners() const { return corners; }
  const Box& Bounds() const { return bounds; }

 private:
  std::vector<Vertex> corners;
  Box bounds;
};

/// A band along points. Its u runs from 0 to 1 along its length.
std::vector<Vertex> Band(const std::vector<Vector3>& points, float width, Color color);

}  // namespace engine
