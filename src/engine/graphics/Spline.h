#pragma once
#include <vector>

#include "engine/maths/Maths.h"

namespace engine {

class Fields;

/// A path through points, straight from one to the next or in a smooth curve. `Resources::Load<Spline>` reads one by
/// name.
class Spline {
 public:
  Spline() = default;
  explicit Spline(std::vector<Vector3> points, bool isStraight = false);

  void Describe(Fields& fields);

  const std::vector<Vector3>& Points() const { return points; }
  float Length() const;
  Vector3 At(float t) const;              // every section takes an equal part of 0 to 1
  Vector3 AtDistance(float share) const;  // 0 to 1 at constant speed

 private:
  const std::vector<float>& Distances() const;

  std::vector<Vector3> points;
  bool isStraight = false;
  mutable std::vector<float> distances;  // from the start, at equal steps of t; made when first asked for
};

}  // namespace engine
