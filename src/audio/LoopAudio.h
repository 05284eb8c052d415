#pragma once
#include "audio/VolumeFadeGroups.h"

struct AudioHub;

/// A sound that repeats while something wants it. It fades in, follows the loudness asked for, and fades out.
class LoopAudio {
 public:
  enum class Start { InFirstHalf, Anywhere, Beginning, Loud };  // Loud: without fading in

  struct Speeds {
    float in, out, stop;
  };

  LoopAudio(AudioHub& hub, std::string_view clip, Speeds speeds,
            VolumeFadeGroups::GroupNames group = VolumeFadeGroups::GroupNames::GameplayBasic,
            Start start = Start::InFirstHalf);

  void Play(float volume, float pitch = 1);  // nothing when it plays already
  void SetVolume(float volume, float pitch = 1);
  void Stop();
  /// Calls whichever of these three is needed. A volume of -1 means that nothing wants the sound.
  void Follow(float volume, float pitch = 1);
  bool IsPlaying() const { return source.IsPlaying(); }

 private:
  AudioHub& hub;
  std::string_view clip;
  Speeds speeds;
  Start start;
  FadedSource source;
};
