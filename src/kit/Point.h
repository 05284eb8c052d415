#pragma once
#include <cmath>
#include <string>
#include "kit/Platform.h"

/// Two whole numbers: a tile's column and row, or an offset in pixels.
struct Point {
  int x = 0, y = 0;

  static const Point zero;
  static const Point none;  // the index of no tile

  int Magnitude() const { return x * x + y * y; }  // squared
  Point Turn90ccw() { return *this = {-y, x}; }
  std::string ToString() const { return "(" + std::to_string(x) + ", " + std::to_string(y) + ")"; }

  operator Vector2() const { return {x, y}; }
  operator Vector3() const { return {x, y, 0}; }
  bool operator==(const Point&) const = default;

  template <class Fields>
  void Describe(Fields& fields) {
    MEMBERS(fields, x, y);
  }
};

inline constexpr Point Point::zero{0, 0}, Point::none{-1, -1};

constexpr Point operator+(Point a, Point b) { return {a.x + b.x, a.y + b.y}; }
constexpr Point operator-(Point a, Point b) { return {a.x - b.x, a.y - b.y}; }
constexpr Point operator*(Point p, int factor) { return {p.x * factor, p.y * factor}; }

inline Point FloorToPoint(Vector2 v) { return {static_cast<int>(std::floor(v.x)), static_cast<int>(std::floor(v.y))}; }
inline Point CeilToPoint(Vector2 v) { return {static_cast<int>(std::ceil(v.x)), static_cast<int>(std::ceil(v.y))}; }
inline Point RoundToPoint(Vector2 v) { return {engine::RoundToEven(v.x), engine::RoundToEven(v.y)}; }
