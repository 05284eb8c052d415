#include "engine/graphics/Spline.h"

#include "engine/scene/Fields.h"

namespace engine {

Spline::Spline(std::vector<Vector3> points, bool isStraight) : points(std::move(points)), isStraight(isStraight) {}

void Spline::Describe(Fields& fields) { MEMBERS(fields, points, isStraight); }

Vector3 Spline::At(float t) const {
  if (points.size() < 2) return points.empty() ? Vector3() : points[0];
  int last = static_cast<int>(points.size()) - 1;
  float place = Clamp01(t) * static_cast<float>(last);
  int section = std::min(static_cast<int>(place), last - 1);
  float f = place - static_cast<float>(section);
  auto point = [&](int index) { return points[static_cast<size_t>(std::clamp(index, 0, last))]; };
  Vector3 a = point(section), b = point(section + 1);
  if (isStraight) return Lerp(a, b, f);
  // At each point it runs in the direction from the point before to the one after.
  Vector3 leaving = (b - point(section - 1)) * 0.5f, arriving = (point(section + 2) - a) * 0.5f;
  return Smooth(a, leaving, b, arriving, f);
}

const std::vector<float>& Spline::Distances() const {
  constexpr size_t stepsOfSection = 32;
  if (!distances.empty()) return distances;
  distances.push_back(0);
  size_t steps = points.size() < 2 ? 0 : (points.size() - 1) * stepsOfSection;
  Vector3 before = At(0);
  for (size_t i = 1; i <= steps; ++i) {
    Vector3 here = At(static_cast<float>(i) / static_cast<float>(steps));
    distances.push_back(distances.back() + glm::distance(before, here));
    before = here;
  }
  return distances;
}

float Spline::Length() const { return Distances().back(); }

Vector3 Spline::AtDistance(float share) const {
  const std::vector<float>& steps = Distances();
  if (steps.size() < 2) return At(0);
  float wanted = Clamp01(share) * Length();
  auto above = std::lower_bound(steps.begin() + 1, steps.end() - 1, wanted);
  float step = static_cast<float>(above - steps.begin() - 1) + InverseLerp(*(above - 1), *above, wanted);
  return At(step / static_cast<float>(steps.size() - 1));
}

}  // namespace engine
