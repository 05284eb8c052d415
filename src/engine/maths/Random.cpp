#include "engine/maths/Random.h"

#include <random>

#include "engine/maths/Functions.h"

namespace engine::Random {

namespace {

State state{std::random_device{}()};

uint32_t Next() {  // SplitMix64: the same numbers on every machine
  state.value += 0x9e3779b97f4a7c15u;
  uint64_t z = state.value;
  z = (z ^ (z >> 30)) * 0xbf58476d1ce4e5b9u;
  z = (z ^ (z >> 27)) * 0x94d049bb133111ebu;
  return static_cast<uint32_t>((z ^ (z >> 31)) >> 32);
}

}  // namespace

float Value() { return static_cast<float>(Next() >> 8) / 16777215.0f; }

float Range(float a, float b) { return a + (b - a) * Value(); }

int Range(int low, int high) {
  if (high <= low) return low;
  return low + static_cast<int>(static_cast<uint64_t>(Next()) * static_cast<uint64_t>(high - low) >> 32);
}

Vector2 InDisc() {
  for (;;) {
    Vector2 point{Range(-1.0f, 1.0f), Range(-1.0f, 1.0f)};
    if (glm::dot(point, point) <= 1) return point;
  }
}

State Save() { return state; }
void Restore(State saved) { state = saved; }
void Seed(int seed) { state = {static_cast<uint64_t>(static_cast<uint32_t>(seed))}; }

}  // namespace engine::Random
