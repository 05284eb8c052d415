#pragma once
#include "engine/maths/Vector.h"

namespace engine {

/// An axis-aligned box. Touching edges overlap and contain, on all three axes.
/// Size 0 is legal; a size of -1 marks "no box".
struct Box {
  Vector3 center;
  Vector3 extents;  // half the size

  Box() = default;
  Box(Vector3 center, Vector3 size) : center(center), extents(size * 0.5f) {}
  static Box Between(Vector3 min, Vector3 max) { return {(min + max) * 0.5f, max - min}; }

  Vector3 Min() const { return center - extents; }
  Vector3 Max() const { return center + extents; }
  Vector3 Size() const { return extents * 2.0f; }
  void SetSize(Vector3 size) { extents = size * 0.5f; }
  void SetMinMax(Vector3 min, Vector3 max) { *this = Between(min, max); }

  bool Overlaps(const Box& other) const;
  bool Contains(Vector3 point) const;
  Vector3 Closest(Vector3 point) const;
  void Enclose(Vector3 point);
  void Enclose(const Box& other);
  /// Adds to the size, half of it on either side.
  void Expand(Vector3 size) { extents += size * 0.5f; }
  void Expand(float size) { Expand(Vector3(size)); }

  bool operator==(const Box&) const = default;
};

/// A rectangle by its lower-left corner.
struct Rect {
  Vector2 min, size;
  Vector2 Max() const { return min + size; }
  Vector2 Center() const { return min + size * 0.5f; }
  bool Contains(Vector2 p) const { return p.x >= min.x && p.y >= min.y && p.x <= Max().x && p.y <= Max().y; }
  bool Overlaps(const Rect& other) const {
    return min.x <= other.Max().x && other.min.x <= Max().x && min.y <= other.Max().y && other.min.y <= Max().y;
  }
  bool operator==(const Rect&) const = default;
};

}  // namespace engine
