#pragma once
#include <memory>
#include <vector>

#include "engine/graphics/Mesh.h"
#include "engine/scene/Assets.h"

namespace engine {

class Fields;

/// A way through points, straight from one to the next or curved.
class Path {
 public:
  Path() = default;
  explicit Path(std::vector<Vector3> points, bool isStraight = false);

  void Describe(Fields& fields);

  const std::vector<Vector3>& Points() const { return points; }
  void SetStraight(bool isStraight);

  float Length() const;
  Vector3 At(float t) const;              // every section takes an equal part of 0 to 1
  Vector3 AtDistance(float share) const;  // the same at constant speed

  /// A band along the path. Its u is the distance from the start, 0 to 1.
  Mesh Band(float width, Color color) const;

 private:
  void Measure() const;

  std::vector<Vector3> points;
  bool isStraight = false;
  mutable std::vector<float> distances;  // at equal steps of t
};

}  // namespace engine
