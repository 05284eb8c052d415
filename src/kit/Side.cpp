#include "kit/Side.h"

#include "kit/Logging.h"

bool Side::Check() const {
  if (ToInt() >= 0 && ToInt() < 4) return true;
  Logging::LogError("unexpected side");
  return false;
}

// The sides are numbered clockwise.
Side Side::NextClockwise() const { return *this != Invalid && Check() ? FromInt((ToInt() + 1) % 4) : Invalid; }
Side Side::NextAntiClockwise() const { return *this != Invalid && Check() ? FromInt((ToInt() + 3) % 4) : Invalid; }
Side Side::Inverted() const { return *this != Invalid && Check() ? FromInt((ToInt() + 2) % 4) : Invalid; }

Point Side::ToIncrement() const {
  static constexpr Point steps[] = {{0, -1}, {-1, 0}, {0, 1}, {1, 0}};
  return Check() ? steps[ToInt()] : Point::zero;
}

Vector3 Side::ToVector(float distance) const { return Vector3(ToIncrement()) * distance; }

float Side::ToAngle() const {
  static constexpr float angles[] = {180, 90, 0, 270};
  return Check() ? angles[ToInt()] : 0;
}

Side Side::FromDisplacement(float displacement, bool movingVertically) {
  if (displacement == 0) {
    Logging::LogError("displacement should not be zero");
    return Invalid;
  }
  if (movingVertically) return displacement > 0 ? Top : Bottom;
  return displacement > 0 ? Right : Left;
}

Side Side::FromVector(Vector3 vector) {
  if (vector.x != 0 && vector.y != 0) {
    Logging::LogError("vector should be horizontal or vertical but not diagonal");
    return Invalid;
  }
  return FromVectorLargest(vector);
}

Side Side::FromVectorLargest(Vector3 vector) {
  if (vector.x == 0 && vector.y == 0) {
    Logging::LogError("vector should be non-zero in the x or y axis");
    return Invalid;
  }
  if (std::abs(vector.x) > std::abs(vector.y)) return vector.x > 0 ? Right : Left;
  return vector.y > 0 ? Top : Bottom;
}

Side Side::FromAngle(float degrees) {
  float angle = std::fmod(degrees, 360.0f);
  if (angle < 0) return Invalid;
  if (angle < 45 || angle >= 315) return Top;
  return angle < 135 ? Left : angle < 225 ? Bottom : Right;
}

Corner Corner::Turned(int quarters) const {
  int index = static_cast<int>(corner);
  if (index >= 0 && index < 4) return static_cast<Corners>((index + quarters) % 4);
  Logging::LogError("unexpected corner");
  return Invalid;
}
