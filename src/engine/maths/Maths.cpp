#include "engine/maths/Maths.h"

#include <charconv>
#include <glm/gtc/quaternion.hpp>

namespace engine {

namespace {
constexpr float nearZero = 1e-5f;
}

Vector2 Normalized(Vector2 v) {
  float length = glm::length(v);
  return length > nearZero ? v / length : Vector2(0);
}

Vector3 Normalized(Vector3 v) {
  float length = glm::length(v);
  return length > nearZero ? v / length : Vector3(0);
}

Vector3 Reflect(Vector3 v, Vector3 normal) { return v - 2.0f * glm::dot(v, normal) * normal; }

Vector3 RotateTowards(Vector3 from, Vector3 to, float maxRadians, float maxChange) {
  float fromLength = glm::length(from), toLength = glm::length(to);
  if (fromLength < nearZero || toLength < nearZero) return MoveTowards(from, to, maxChange);
  Vector3 start = from / fromLength, end = to / toLength;
  float length = MoveTowards(fromLength, toLength, maxChange);
  float angle = std::acos(Clamp(glm::dot(start, end), -1, 1));
  if (angle <= maxRadians) return end * length;
  Vector3 axis = glm::cross(start, end);
  if (glm::length(axis) < nearZero) axis = std::abs(start.z) < 0.9f ? Vector3(0, 0, 1) : Vector3(0, 1, 0);
  return glm::angleAxis(maxRadians, Normalized(axis)) * start * length;
}

Quaternion Turned(float degrees) {
  if (degrees == 0) return unturned;
  float half = degrees * toRadians * 0.5f;
  return {std::cos(half), 0, 0, std::sin(half)};
}

bool Box::Overlaps(const Box& other) const {
  Vector3 min = Min(), max = Max(), otherMin = other.Min(), otherMax = other.Max();
  return min.x <= otherMax.x && max.x >= otherMin.x && min.y <= otherMax.y && max.y >= otherMin.y &&
         min.z <= otherMax.z && max.z >= otherMin.z;
}

bool Box::Contains(Vector3 point) const {
  Vector3 min = Min(), max = Max();
  return point.x >= min.x && point.x <= max.x && point.y >= min.y && point.y <= max.y && point.z >= min.z &&
         point.z <= max.z;
}

Vector3 Box::Closest(Vector3 point) const {
  Vector3 min = Min(), max = Max();
  return {Clamp(point.x, min.x, max.x), Clamp(point.y, min.y, max.y), Clamp(point.z, min.z, max.z)};
}

void Box::Enclose(Vector3 point) { SetMinMax(glm::min(Min(), point), glm::max(Max(), point)); }

void Box::Enclose(const Box& other) { SetMinMax(glm::min(Min(), other.Min()), glm::max(Max(), other.Max())); }

ByteColor Color::ToBytes() const {
  auto byte = [](float value) { return static_cast<uint8_t>(Clamp01(value) * 255.0f + 0.5f); };
  return {byte(r), byte(g), byte(b), byte(a)};
}

std::optional<Color> Color::FromText(std::string_view text) {
  if ((text.size() != 7 && text.size() != 9) || text[0] != '#') return {};
  uint32_t bits = 0;
  auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), bits, 16);
  if (end != text.data() + text.size()) return {};
  if (text.size() == 7) bits = bits << 8 | 0xff;
  auto part = [&](int shift) { return static_cast<uint8_t>(bits >> shift); };
  return ByteColor{part(24), part(16), part(8), part(0)};
}

Color Lerp(Color a, Color b, float t) {
  return {Lerp(a.r, b.r, t), Lerp(a.g, b.g, t), Lerp(a.b, b.b, t), Lerp(a.a, b.a, t)};
}

float Repeat(float t, float length) {
  if (length == 0) return 0;
  return Clamp(t - std::floor(t / length) * length, 0, length);
}

float PingPong(float t, float length) { return length - std::abs(Repeat(t, length * 2) - length); }

float DeltaAngle(float from, float to) {
  float difference = Repeat(to - from, 360);
  return difference > 180 ? difference - 360 : difference;
}

int RoundToEven(float value) { return static_cast<int>(std::nearbyint(value)); }

float MoveTowards(float from, float to, float maxChange) {
  return std::abs(to - from) <= maxChange ? to : from + Sign(to - from) * maxChange;
}

Vector3 MoveTowards(Vector3 from, Vector3 to, float maxChange) {
  Vector3 offset = to - from;
  float distance = glm::length(offset);
  return distance <= maxChange || distance == 0 ? to : from + offset / distance * maxChange;
}

}  // namespace engine
