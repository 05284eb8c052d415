#include "kit/ExtensionMethods.h"

#include "engine/maths/Random.h"
#include "kit/Logging.h"
#include "kit/SeededRandom.h"

namespace ExtensionMethods {

float GetEdgeCoordinate(const Box& box, Side edge) {
  if (edge == Side::Top) return box.Max().y;
  if (edge == Side::Right) return box.Max().x;
  return edge == Side::Bottom ? box.Min().y : box.Min().x;
}

Vector3 GetEdgeCenter(const Box& box, Side side) {
  return box.center + side.ToVector(side.IsVertical() ? box.extents.x : box.extents.y);
}

void GetEdgeEndPoints(const Box& box, Side side, bool clockwise, Vector3& p0, Vector3& p1) {
  Vector3 min = box.Min(), max = box.Max();
  float z = box.center.z;
  if (side == Side::Bottom)
    p0 = {max.x, min.y, z}, p1 = {min.x, min.y, z};
  else if (side == Side::Top)
    p0 = {min.x, max.y, z}, p1 = {max.x, max.y, z};
  else if (side == Side::Left)
    p0 = {min.x, min.y, z}, p1 = {min.x, max.y, z};
  else
    p0 = {max.x, max.y, z}, p1 = {max.x, min.y, z};
  if (!clockwise) std::swap(p0, p1);
}

float GetSideLength(const Box& box, Side side) { return side.IsHorizontal() ? box.Size().x : box.Size().y; }

float GetEdgeNormalizedCoordinate(const Box& box, Side edge, Vector3 point, bool clockwiseEdges) {
  Vector3 p0, p1;
  GetEdgeEndPoints(box, edge, clockwiseEdges, p0, p1);
  return edge.IsHorizontal() ? (point.x - p0.x) / (p1.x - p0.x) : (point.y - p0.y) / (p1.y - p0.y);
}

Vector3 GetWorldPositionFromEdgeNormalizedCoordinate(const Box& box, float t, Side edge, bool clockwiseEdges) {
  Vector3 p0, p1;
  GetEdgeEndPoints(box, edge, clockwiseEdges, p0, p1);
  Vector3 point = (1 - t) * p0 + t * p1;
  (edge.IsHorizontal() ? point.y : point.x) = GetEdgeCoordinate(box, edge);
  return point;
}

float GetEdgeNormalizedDistance(const Box& box, Side edge, float distance) {
  return distance / GetSideLength(box, edge);
}

Side GetClosestSide(const Box& box, Vector3 point) {
  auto distance = [&](Side side) { return std::abs(Get(point, side) - GetEdgeCoordinate(box, side)); };
  return std::ranges::min({Side::Left, Side::Right, Side::Top, Side::Bottom}, {}, distance);
}

bool IsProjectedPointInside(const Box& box, Vector3 point, bool projectHorizontally) {
  Vector3 min = box.Min(), max = box.Max();
  return projectHorizontally ? min.y <= point.y && point.y <= max.y : min.x <= point.x && point.x <= max.x;
}

bool ContainsNoZ(const Box& box, Vector3 point) {
  return IsProjectedPointInside(box, point, true) && IsProjectedPointInside(box, point, false);
}

bool ContainsNoZ(const Box& outer, const Box& inner) {
  return ContainsNoZ(outer, inner.Min()) && ContainsNoZ(outer, inner.Max());
}

bool Contains(const Box& outer, const Box& inner) {
  Vector3 min = inner.Min(), max = inner.Max();
  return outer.Contains({min.x, min.y, 0}) && outer.Contains({max.x, max.y, 0});
}

bool SameBoundsNoZ(const Box& a, const Box& b) {
  auto isSame = [](Vector3 p, Vector3 q) {
    Vector2 offset = Flat(p - q);
    return glm::dot(offset, offset) < 1e-10f;
  };
  return isSame(a.center, b.center) && isSame(a.Size(), b.Size());
}

Box Contract(const Box& box, float left, float right, float bottom, float top) {
  return Box::Between(box.Min() + Vector3(left, bottom, 0), box.Max() - Vector3(right, top, 0));
}

Box Expanded(Box box, float amount) {
  box.Expand(amount);
  return box;
}

void MirrorLocalX(Object& object) {
  Vector3 place = object.LocalPosition();
  object.SetLocalPosition({-place.x, place.y, place.z});
}

Object* FindInHierarchy(const Object& root, std::string_view name, int iterationCount, bool caseSensitive) {
  if (iterationCount > 49) {
    Logging::LogError("too many iterations: " + std::to_string(iterationCount));
    return nullptr;
  }
  for (int i = 0; i < root.ChildCount(); ++i) {
    Object* child = root.ChildAt(i);
    if (caseSensitive ? child->name == name : CaseInsensitiveEquals(child->name, name)) return child;
    if (Object* found = FindInHierarchy(*child, name, iterationCount + i + 1, caseSensitive)) return found;
  }
  return nullptr;
}

namespace {

template <class Condition>
void Collect(const Object& root, Condition condition, std::vector<Object*>& found) {
  for (Object* child : root.Children()) {
    if (condition(*child)) found.push_back(child);
    Collect(*child, condition, found);
  }
}

}  // namespace

std::vector<Object*> FindInHierarchyStartingWith(const Object& root, std::string_view prefix) {
  std::vector<Object*> found;
  Collect(
      root, [&](const Object& object) { return object.name.starts_with(prefix); }, found);
  return found;
}

std::vector<Object*> FindInHierarchyWithTag(const Object& root, Tag tag) {
  std::vector<Object*> found;
  Collect(
      root, [&](const Object& object) { return object.tag == tag; }, found);
  return found;
}

std::string ToLower(std::string_view text) {
  std::string lower(text);
  for (char& letter : lower)
    if (letter >= 'A' && letter <= 'Z') letter = static_cast<char>(letter + ('a' - 'A'));
  return lower;
}

bool CaseInsensitiveEquals(std::string_view text, std::string_view value) { return ToLower(text) == ToLower(value); }
bool CaseInsensitiveContains(std::string_view text, std::string_view value) {
  return ToLower(text).find(ToLower(value)) != std::string::npos;
}

float value(SeededRandom& random) { return static_cast<float>(random.NextUnit()); }

float Range(SeededRandom& random, float min, float max) {
  auto [low, high] = std::minmax(min, max);
  return low + (high - low) * value(random);
}

int Range(SeededRandom& random, int min, int max) { return random.NextBetween(std::min(min, max), std::max(min, max)); }

}  // namespace ExtensionMethods

float ExtraMaths::MinAbs(float a, float b) { return std::abs(a) < std::abs(b) ? a : b; }

int ExtraMaths::RoundTo(int roundTo, bool roundUp, int value) {
  int rest = value % roundTo;
  return value - rest + (roundUp && rest != 0 ? roundTo : 0);
}

float FloatMinMax::RandomValueInRange() const { return Random::Range(Min, Max); }
