#pragma once
#include <set>
#include <span>
#include <string>

#include "engine/maths/Vector.h"

/// A run or a fall past a checkpoint, as fast as a finger can drag her.
struct Approach {
  const char* totem;
  engine::Vector2 from;
  float to;
};

/// Checks that every approach activates its checkpoint.
void ExpectNoneMissed(const std::string& stage, std::span<const Approach> approaches);
/// Lets a small child play with the phone at every checkpoint: nothing breaks, and she is never caught.
void ExpectNoTraps(const std::string& stage, std::span<const Approach> approaches);
/// Lets the walker find her way from each checkpoint to the next, apart from those that are still too hard for her.
void ExpectPassable(const std::string& stage, std::span<const Approach> approaches,
                    const std::set<std::string>& tooHard);
