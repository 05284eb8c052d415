#pragma once
#include <set>
#include <span>
#include <string>

#include "engine/maths/Vector.h"

/// Runs or falls past a checkpoint as fast as a finger can drag her.
struct Approach {
  const char* totem;
  engine::Vector2 from;
  float to;
};

void ExpectNobodyPasses(const std::string& stage, std::span<const Approach> approaches);
/// A small child with the phone, at every checkpoint: nothing breaks, and she is never caught.
void ExpectNoTraps(const std::string& stage, std::span<const Approach> approaches);
/// From each checkpoint to the next, as the walker finds it by herself. She has not yet found her way to those that are
/// too hard for her.
void ExpectPassable(const std::string& stage, std::span<const Approach> approaches,
                    const std::set<std::string>& tooHard);
