#pragma once
#include <numeric>

#include "kit/Platform.h"

/// Where a time falls in an endless cycle of phases. Objects that read their phase from the game clock stay in step
/// with all others whose phases have the same lengths.
struct CyclePlace {
  size_t phase = 0;
  float share = 0;  // how much of the phase has passed, 0 to 1

  static CyclePlace Find(std::span<const float> lengths, float time) {
    float left = std::fmod(time, std::accumulate(lengths.begin(), lengths.end(), 0.0f));
    for (size_t phase = 0; phase < lengths.size(); ++phase) {
      if (left <= lengths[phase]) return {phase, lengths[phase] > 0 ? Clamp01(left / lengths[phase]) : 1};
      left -= lengths[phase];
    }
    return {lengths.size() - 1, 1};
  }
};
