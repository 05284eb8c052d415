#pragma once
#include <string>
#include <string_view>

#include "kit/Platform.h"
#include "kit/Side.h"

class SeededRandom;

/// Small functions on boxes, vectors, object trees and texts.
namespace ExtensionMethods {

// Edges of boxes
float GetEdgeCoordinate(const Box& box, Side edge);
Vector3 GetEdgeCenter(const Box& box, Side side);
/// The ends of an edge, in clockwise or anticlockwise order round the box.
void GetEdgeEndPoints(const Box& box, Side side, bool clockwise, Vector3& p0, Vector3& p1);
float GetSideLength(const Box& box, Side side);
float GetEdgeNormalizedCoordinate(const Box& box, Side edge, Vector3 point, bool clockwiseEdges);
Vector3 GetWorldPositionFromEdgeNormalizedCoordinate(const Box& box, float t, Side edge, bool clockwiseEdges);
float GetEdgeNormalizedDistance(const Box& box, Side edge, float distance);
Side GetClosestSide(const Box& box, Vector3 point);  // the edge whose line is nearest to the point

// Boxes; NoZ ignores depth
bool IsProjectedPointInside(const Box& box, Vector3 point, bool projectHorizontally);
bool ContainsNoZ(const Box& box, Vector3 point);
bool ContainsNoZ(const Box& outer, const Box& inner);
bool Contains(const Box& outer, const Box& inner);  // the inner box's corners at depth 0
bool SameBoundsNoZ(const Box& a, const Box& b);
Box Contract(const Box& box, float left, float right, float bottom, float top);
Box Expanded(Box box, float amount);  // grows by `amount`, half of it on each face

// Vectors by axis
inline float Get(Vector3 v, Side side) { return side.IsVertical() ? v.x : v.y; }
inline Vector3 MakeFrom(Vector3 v, float value, Side side) {
  return side.IsVertical() ? Vector3(value, v.y, v.z) : Vector3(v.x, value, v.z);
}
inline Vector3 Turned90cw(Vector3 v) { return {v.y, -v.x, v.z}; }
inline Vector3 Turned90ccw(Vector3 v) { return {-v.y, v.x, v.z}; }

/// Mirrors an object's place below its parent.
void MirrorLocalX(Object& object);

// Objects below a root
/// Finds an object by its exact name, at any depth. Gives up where parents have too many children.
Object* FindInHierarchy(const Object& root, std::string_view name, int iterationCount = 0, bool caseSensitive = true);
std::vector<Object*> FindInHierarchyStartingWith(const Object& root, std::string_view prefix);
std::vector<Object*> FindInHierarchyWithTag(const Object& root, Tag tag);

// Texts
std::string ToLower(std::string_view text);
bool CaseInsensitiveEquals(std::string_view text, std::string_view value);
bool CaseInsensitiveContains(std::string_view text, std::string_view value);

// Seeded draws
float value(SeededRandom& random);                        // 0 to 1
float Range(SeededRandom& random, float min, float max);  // bounds in either order
int Range(SeededRandom& random, int min, int max);        // without the larger bound

}  // namespace ExtensionMethods

namespace ExtraMaths {
float MinAbs(float a, float b);
int RoundTo(int roundTo, bool roundUp, int value);
}  // namespace ExtraMaths

/// A range of numbers, for looks.
struct FloatMinMax {
  float Min = 0, Max = 0;
  float RandomValueInRange() const;
  void Describe(Fields& fields) { MEMBERS(fields, Min, Max); }
};
