#pragma once
#include <cstdint>
#include <optional>
#include <string_view>

namespace engine {

struct ByteColor {
  uint8_t r = 255, g = 255, b = 255, a = 255;
  bool operator==(const ByteColor&) const = default;
};

/// Red, green, blue and alpha, 0 to 1. Values outside are kept and clamped when drawn.
struct Color {
  float r = 1, g = 1, b = 1, a = 1;

  constexpr Color() = default;
  constexpr Color(float r, float g, float b, float a = 1) : r(r), g(g), b(b), a(a) {}
  constexpr Color(ByteColor c) : r(c.r / 255.0f), g(c.g / 255.0f), b(c.b / 255.0f), a(c.a / 255.0f) {}

  Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
  ByteColor ToBytes() const;
  static std::optional<Color> FromText(std::string_view text);  // "#rrggbb", "#rrggbbaa"
  bool operator==(const Color&) const = default;

  static const Color white, black, clear;
};

inline constexpr Color Color::white{1, 1, 1, 1}, Color::black{0, 0, 0, 1}, Color::clear{0, 0, 0, 0};

constexpr Color operator*(Color a, Color b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }
constexpr Color operator*(Color c, float factor) { return {c.r * factor, c.g * factor, c.b * factor, c.a * factor}; }
constexpr Color operator+(Color a, Color b) { return {a.r + b.r, a.g + b.g, a.b + b.b, a.a + b.a}; }

}  // namespace engine
