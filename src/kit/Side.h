#pragma once
#include "kit/Point.h"

/// One of the four sides of a box: the direction of a sweep, or a face that was hit.
class Side {
 public:
  enum class Sides { Invalid = -1, Bottom, Left, Top, Right };

  constexpr Side() = default;
  constexpr Side(Sides side) : side(side) {}
  static constexpr Side FromInt(int side) { return static_cast<Sides>(side); }
  constexpr int ToInt() const { return static_cast<int>(side); }
  std::string ToString() const { return engine::NameOf(side); }

  static const Side Bottom, Left, Top, Right, Invalid;

  // The direction of the edge itself: the left and right edges are vertical.
  constexpr bool IsVertical() const { return side == Sides::Left || side == Sides::Right; }
  constexpr bool IsHorizontal() const { return side == Sides::Bottom || side == Sides::Top; }
  constexpr bool IsPositive() const { return side == Sides::Top || side == Sides::Right; }

  Side NextClockwise() const;
  Side NextAntiClockwise() const;
  Side Next(bool clockwise) const { return clockwise ? NextClockwise() : NextAntiClockwise(); }
  Side Inverted() const;
  Point ToIncrement() const;  // to the neighbouring tile
  Vector3 ToVector(float distance = 1) const;
  float ToAngle() const;  // degrees, anticlockwise from straight up

  static Side FromDisplacement(float displacement, bool movingVertically);
  static Side FromVector(Vector3 vector);         // which must lie along one axis
  static Side FromVectorLargest(Vector3 vector);  // by its longer component
  static Side FromAngle(float degrees);           // Invalid for negative angles

  constexpr bool operator==(const Side&) const = default;

 private:
  bool Check() const;
  Sides side = Sides::Invalid;
};

inline constexpr Side Side::Bottom{Sides::Bottom}, Side::Left{Sides::Left}, Side::Top{Sides::Top},
    Side::Right{Sides::Right}, Side::Invalid{Sides::Invalid};

/// One of the four corners of a box, clockwise from the top left.
class Corner {
 public:
  enum class Corners { Invalid = -1, TopLeft, TopRight, BottomRight, BottomLeft };

  constexpr Corner() = default;
  constexpr Corner(Corners corner) : corner(corner) {}

  static const Corner TopLeft, TopRight, BottomRight, BottomLeft, Invalid;

  Corner NextClockwise() const { return Turned(1); }
  Corner NextAntiClockwise() const { return Turned(3); }
  Corner Next(bool clockwise) const { return clockwise ? NextClockwise() : NextAntiClockwise(); }
  std::string ToString() const { return engine::NameOf(corner); }

  constexpr bool operator==(const Corner&) const = default;

 private:
  Corner Turned(int quarters) const;
  Corners corner = Corners::Invalid;
};

inline constexpr Corner Corner::TopLeft{Corners::TopLeft}, Corner::TopRight{Corners::TopRight},
    Corner::BottomRight{Corners::BottomRight}, Corner::BottomLeft{Corners::BottomLeft},
    Corner::Invalid{Corners::Invalid};
