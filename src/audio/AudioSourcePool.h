#pragma once
#include <deque>

#include "audio/VolumeFadeGroups.h"

/// A pool that lends each named sound a source while it plays, and makes more when all are busy.
class AudioSourcePool {
 public:
  struct Source : FadedSource {
    using FadedSource::FadedSource;
    const void* sound = nullptr;  // the named sound that took it last
    float lastProximityVolume = -1;
  };

  AudioSourcePool(VolumeFadeGroup& group, std::shared_ptr<const engine::MixerGroup> mixerGroup, bool loops = false)
      : group(group), mixerGroup(std::move(mixerGroup)), loops(loops) {}

  /// The source that this sound took last, unless another has taken it since.
  Source* Find(const void* sound);
  /// Returns that source, or a free one.
  Source& Get(const void* sound);
  void Clear() { sources.clear(); }

 private:
  VolumeFadeGroup& group;
  std::shared_ptr<const engine::MixerGroup> mixerGroup;
  bool loops;
  std::deque<Source> sources;
};
