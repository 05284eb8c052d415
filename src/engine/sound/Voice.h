#pragma once
#include <memory>
#include <vector>

#include "engine/sound/SoundSource.h"

namespace engine {

/// One clip on its way to the listener. Only Voice.cpp and Sound.cpp know OpenAL.
class Voice {
 public:
  /// None while no output is open, or when it has no voice left.
  static std::unique_ptr<Voice> Make(SoundClip& clip, double place, bool loop, const MixerGroup* group);
  ~Voice();

  void Set(float volume, float pitch, bool loop);
  static void Start(const std::vector<Voice*>& voices);  // at the same sample
  bool IsSounding() const;
  bool HasRunDry() const;  // it could not be read fast enough, as after a sleep of the whole device

  static void FeedStreams();  // reads on in long clips
  static void EndEchoes();    // nothing sounds any more

 private:
  Voice() = default;

  unsigned source = 0;
  std::shared_ptr<const unsigned> buffer;
  std::unique_ptr<class Stream> stream;
};

}  // namespace engine
