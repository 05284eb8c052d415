#pragma once
#include "engine/maths/Color.h"
#include "engine/maths/Vector.h"

namespace engine {

inline constexpr float unitsPerPixel = 0.05f;  // of pixel art: 20 pixels are one unit

inline constexpr float pi = 3.14159265358979f;
inline constexpr float toRadians = pi / 180.0f, toDegrees = 180.0f / pi;

inline float Clamp(float value, float low, float high) { return value < low ? low : value > high ? high : value; }
inline float Clamp01(float value) { return Clamp(value, 0, 1); }

// Interpolation clamps t to 0..1.
inline float Lerp(float a, float b, float t) { return a + (b - a) * Clamp01(t); }
inline Vector2 Lerp(Vector2 a, Vector2 b, float t) { return a + (b - a) * Clamp01(t); }
inline Vector3 Lerp(Vector3 a, Vector3 b, float t) { return a + (b - a) * Clamp01(t); }
Color Lerp(Color a, Color b, float t);

/// A smooth curve from a to b, for t from 0 to 1. It leaves a and arrives at b with the given slopes.
template <class T>
T Smooth(T a, T leaving, T b, T arriving, float t) {
  float t2 = t * t, t3 = t2 * t;
  return a * (2 * t3 - 3 * t2 + 1) + leaving * (t3 - 2 * t2 + t) + b * (3 * t2 - 2 * t3) + arriving * (t3 - t2);
}

/// Where `value` lies between two ends, which may descend: 0 to 1, and 0 for equal ends.
inline float InverseLerp(float a, float b, float value) { return a == b ? 0 : Clamp01((value - a) / (b - a)); }

/// `t` wrapped into 0..length, never negative.
float Repeat(float t, float length);
/// Runs from 0 to length and back.
float PingPong(float t, float length);
/// 1 for zero.
inline float Sign(float value) { return value >= 0 ? 1.0f : -1.0f; }
/// The shortest signed difference of two angles in degrees, in (-180, 180].
float DeltaAngle(float from, float to);
/// Halves go to the even neighbour.
int RoundToEven(float value);
float MoveTowards(float from, float to, float maxChange);
Vector3 MoveTowards(Vector3 from, Vector3 to, float maxChange);

}  // namespace engine
