#pragma once
#include <memory>

#include "engine/sound/Mixer.h"
#include "engine/sound/SoundClip.h"

namespace engine {

/// A source that plays one clip at a time. There is no listener and no direction: the caller says how loud it is.
/// Sources that are started in one frame start at the same sample and stay in step for ever. Without a clip it plays
/// nothing. It keeps time by itself, whether or not anything can be heard.
class SoundSource {
 public:
  SoundSource();
  ~SoundSource();
  SoundSource(const SoundSource&) = delete;

  /// Setting the clip that it already has changes nothing; another one ends what is playing.
  void SetClip(std::shared_ptr<SoundClip> clip);
  const std::shared_ptr<SoundClip>& Clip() const { return clip; }

  void Play(float fromSeconds = 0);  // starts again when it is playing
  void Stop();
  bool IsPlaying() const { return isPlaying; }
  float Seconds() const;  // place in the clip; 0 once it has ended

  float Volume() const { return volume; }
  void SetVolume(float volume);  // kept within 0 and 1

  float pitch = 1;    // speed as well
  bool loop = false;  // switched off, the present pass of a short clip is the last
  std::shared_ptr<const MixerGroup> group;

 private:
  friend class Playback;

  std::shared_ptr<SoundClip> clip;
  float volume = 1;
  double place = 0;  // in samples
  bool isPlaying = false;
  bool isHeard = false;                // from the end of the frame in which it started
  std::unique_ptr<class Voice> voice;  // none without an output
};

}  // namespace engine
