#pragma once
#include <cstdint>

#include "engine/maths/Vector.h"

/// Unseeded random numbers, for looks only: play that must repeat draws from its own seeded generator.
/// Where time is stepped by hand they start from a fixed seed, so equal runs look equal.
namespace engine::Random {

struct State {
  uint64_t value;
};

float Value();                  // 0 to 1, both included
float Range(float a, float b);  // both ends included, in either order
int Range(int low, int high);   // without `high`; (1, 1) gives 1
Vector2 InDisc();               // of radius 1

State Save();
void Restore(State state);
void Seed(int seed);

}  // namespace engine::Random
