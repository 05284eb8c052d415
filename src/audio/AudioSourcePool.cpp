#include "audio/AudioSourcePool.h"

#include <algorithm>

AudioSourcePool::Source* AudioSourcePool::Find(const void* sound) {
  auto found = std::find_if(sources.begin(), sources.end(), [&](Source& source) { return source.sound == sound; });
  return found == sources.end() ? nullptr : &*found;
}

AudioSourcePool::Source& AudioSourcePool::Get(const void* sound) {
  if (Source* own = Find(sound)) return *own;
  auto free = std::find_if(sources.begin(), sources.end(), [](Source& source) { return !source.IsPlaying(); });
  Source& taken = free == sources.end() ? sources.emplace_back(group, mixerGroup, loops) : *free;
  taken.sound = sound;
  return taken;
}
