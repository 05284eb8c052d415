#include "engine/maths/Easings.h"

#include "engine/maths/Functions.h"

namespace engine::Easings {

namespace {

float Power(float p, int exponent) {
  float power = p;
  for (int i = 1; i < exponent; ++i) power *= p;
  return power;
}

// The curves that speed up. The others are made of them.
float Quadratic(float p) { return Power(p, 2); }
float Cubic(float p) { return Power(p, 3); }
float Quartic(float p) { return Power(p, 4); }
float Quintic(float p) { return Power(p, 5); }
float Sine(float p) { return 1 - std::cos(p * pi * 0.5f); }
float Circular(float p) { return 1 - std::sqrt(std::max(0.0f, 1 - p * p)); }
float Exponential(float p) { return p <= 0 ? p : std::exp2(10 * (p - 1)); }
float Elastic(float p) { return std::sin(6.5f * pi * p) * std::exp2(10 * (p - 1)); }
float Back(float p) { return p * p * p - p * std::sin(p * pi); }
float Bounce(float fromStart) {
  float p = 1 - fromStart;
  if (p < 4 / 11.0f) return 1 - 121 * p * p / 16;
  if (p < 8 / 11.0f) return 1 - (9.075f * p * p - 9.9f * p + 3.4f);
  if (p < 0.9f) return 1 - (12.066482f * p * p - 19.635458f * p + 8.898061f);
  return 1 - (10.8f * p * p - 20.52f * p + 10.72f);
}

constexpr float (*easeIn[])(float) = {Quadratic, Cubic,       Quartic, Quintic, Sine,
                                      Circular,  Exponential, Elastic, Back,    Bounce};

}  // namespace

float Interpolate(float p, Easing easing) {
  int index = static_cast<int>(easing) - 1;
  if (index < 0 || index >= 3 * static_cast<int>(std::size(easeIn))) return p;
  auto in = easeIn[index / 3];
  switch (index % 3) {
    case 0: return in(p);
    case 1: return 1 - in(1 - p);
    default: return p < 0.5f ? 0.5f * in(2 * p) : 1 - 0.5f * in(2 - 2 * p);
  }
}

float Flash(float p) {
  float wave = std::sin(4.5f * pi * p);
  return p >= 1 ? 1 : p * wave * wave;
}

}  // namespace engine::Easings
