#include "engine/graphics/Path.h"

#include "engine/scene/Fields.h"

namespace engine {

namespace {
constexpr int stepsASection = 32;
}

Path::Path(std::vector<Vector3> points, bool isStraight) : points(std::move(points)), isStraight(isStraight) {}

void Path::Describe(Fields& fields) { fields("points", points)("isStraight", isStraight); }

void Path::SetStraight(bool straight) {
  isStraight = straight;
  distances.clear();
}

Vector3 Path::At(float t) const {
  if (points.empty()) return {};
  int last = static_cast<int>(points.size()) - 1;
  float place = Clamp01(t) * static_cast<float>(last);
  int i = std::min(static_cast<int>(place), std::max(last - 1, 0));
  float f = place - static_cast<float>(i);
  auto point = [&](int index) { return points[static_cast<size_t>(std::clamp(index, 0, last))]; };
  Vector3 a = point(i), b = point(i + 1);
  if (isStraight) return Lerp(a, b, f);
  Vector3 out = (b - point(i - 1)) * 0.5f, in = (point(i + 2) - a) * 0.5f;
  float f2 = f * f, f3 = f2 * f;
  return a * (2 * f3 - 3 * f2 + 1) + out * (f3 - 2 * f2 + f) + b * (3 * f2 - 2 * f3) + in * (f3 - f2);
}

void Path::Measure() const {
  if (!distances.empty() || points.size() < 2) return;
  size_t steps = (points.size() - 1) * stepsASection;
  distances.assign(steps + 1, 0);
  for (size_t i = 1; i <= steps; ++i) {
    float t = static_cast<float>(i) / static_cast<float>(steps),
          before = static_cast<float>(i - 1) / static_cast<float>(steps);
    distances[i] = distances[i - 1] + glm::distance(At(before), At(t));
  }
}

float Path::Length() const {
  Measure();
  return distances.empty() ? 0 : distances.back();
}

Vector3 Path::AtDistance(float share) const {
  float wanted = Clamp01(share) * Length();
  if (distances.empty()) return At(0);
  auto above = std::lower_bound(distances.begin() + 1, distances.end() - 1, wanted);
  float step = static_cast<float>(above - distances.begin() - 1) + InverseLerp(*(above - 1), *above, wanted);
  return At(step / static_cast<float>(distances.size() - 1));
}

Mesh Path::Band(float width, Color color) const { return Mesh({}); }

}  // namespace engine
