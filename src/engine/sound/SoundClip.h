#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/files/Files.h"
#include "engine/scene/Assets.h"

namespace engine {

/// A sound file, Ogg Vorbis. `Resources::Load<SoundClip>("_audio/Confetti")` always gives the same clip, which is how
/// clips are compared. Short ones are decoded when they first play, and kept; all others are read while they play.
class SoundClip {
 public:
  SoundClip(std::string name, Path file);

  /// All clips of a folder and the folders below it, sorted by path.
  static std::vector<std::shared_ptr<SoundClip>> In(std::string_view folder);

  const std::string name;  // its path
  float Length() const { return static_cast<float>(samples) / static_cast<float>(rate); }
  int Samples() const { return samples; }
  int Rate() const { return rate; }                 // samples a second
  bool IsStreamed() const { return Length() > 1; }  // a second takes a millisecond to decode

 private:
  friend class Voice;

  void Prepare();

  Path file;
  int samples = 0, rate = 1, channels = 1;
  std::shared_ptr<const unsigned> buffer;  // what the output made of it
};

template <>
struct AssetLoader<SoundClip> {
  static std::shared_ptr<SoundClip> Load(std::string_view path);
};

}  // namespace engine
