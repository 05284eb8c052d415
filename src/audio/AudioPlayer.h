#pragma once
#include <span>

#include "audio/Sounds.h"

/// Plays sounds by their names.
class AudioPlayer : public Sounds {
 public:
  static void PlayRandom(std::span<const OneShotAudio> sounds);
  static void PlayRandom(std::span<const ProximityAudio> sounds, float proximityVolume, float pitchBase = 1);
  static void Clear();  // releases all clips, which stops them
};
