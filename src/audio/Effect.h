#pragma once
#include <string_view>

#include "audio/SoundLevels.h"

/// The effect sources that the code treats specially. All others are only numbers: most in Sounds.h, some in
/// AudioManagerEffects.cpp.
namespace EffectSources {
inline constexpr int clothes = 1, steps = 2, saveTotem = 3, landing = 7, turning = 15, mermaidHold = 30;
}

/// A row in the table of sounds, Sounds.h. The kinds below are called like functions.
struct EffectRow {
  constexpr EffectRow(int source, std::string_view clip, SoundLevel SoundLevels::*level)
      : source(source), clip(clip), level(level) {}
  constexpr EffectRow(int source, std::string_view clip, float pitchRand = 0)
      : source(source), clip(clip), pitchRand(pitchRand) {}

  int source;             // each plays one sound at a time: sounds with the same number cut each other off
  std::string_view clip;  // a folder ends in "/": its clips take turns, and none follows itself
  SoundLevel SoundLevels::*level = nullptr;
  float pitchRand = 0;  // where no level is authored
};

struct Effect : EffectRow {
  using EffectRow::EffectRow;
  void operator()() const;
};

/// An effect as loud as the caller says, 0 to 1.
struct LoudEffect : EffectRow {
  using EffectRow::EffectRow;
  void operator()(float volume) const;
};

/// An effect that is told how near its object is, 0 to 1. A farther one never cuts off a nearer one.
struct ProximityEffect : EffectRow {
  using EffectRow::EffectRow;
  void operator()(float proximityVolume) const;
};

/// A footstep: a rustle of cloth, and the ground.
struct StepRow {
  std::string_view clips;
  SoundLevel SoundLevels::*level;
};
struct WalkEffect : StepRow {
  void operator()(float clothVolume, float stepVolume) const;
};
struct RunEffect : StepRow {
  void operator()() const;
};
