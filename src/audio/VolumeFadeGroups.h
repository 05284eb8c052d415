#pragma once
#include <array>
#include <optional>
#include <vector>

#include "engine/sound/SoundSource.h"

/// A volume or pitch on its way to a target. It moves on the interface clock: sounds fade on while play is paused.
/// A speed is a rate: a whole unit takes about 1 / (5.5 x speed) seconds, and never less than 20 frames.
class Fade {
 public:
  explicit Fade(float start) : value(start) {}

  void To(float newTarget, float newInSpeed, float newOutSpeed);  // speeds on the way up and on the way down
  void Step();
  bool IsRunning() const { return target.has_value(); }
  bool IsFadingOut() const { return target == 0; }

  float value;

 private:
  std::optional<float> target;
  float inSpeed = 0, outSpeed = 0;
};

class FadedSource;

/// Sounds that are faded together, whatever each does by itself.
class VolumeFadeGroup {
 public:
  void SetVolume(float newVolume);  // refused while the group fades
  void FadeToVolume(float endVolume, float inSpeed, float outSpeed) { volume.To(endVolume, inSpeed, outSpeed); }
  void FadeToVolume(float startVolume, float endVolume, float inSpeed, float outSpeed);
  float Volume() const { return volume.value; }
  void StopAllAudioSources();
  void Update();

 private:
  friend class FadedSource;
  Fade volume{1};
  std::vector<FadedSource*> sources;
};

/// A source that belongs to a group. It is heard at its base volume, times its own fade, times the group's volume.
/// It stops once it has faded to silence, unless it is to keep its place.
class FadedSource {
 public:
  FadedSource(VolumeFadeGroup& group, std::shared_ptr<const engine::MixerGroup> mixerGroup, bool loops = false);
  ~FadedSource();
  FadedSource(const FadedSource&) = delete;

  /// Returns whether it plays: without a clip it does not. A fade that has not ended goes on.
  bool Play(std::shared_ptr<engine::SoundClip> clip, float volume, float startPitch, float fromSeconds = 0);
  void Stop();  // at once; forgets all fades
  bool IsPlaying() const { return sound.IsPlaying(); }
  float Volume() const { return sound.Volume(); }
  float Seconds() const { return sound.Seconds(); }
  const std::shared_ptr<engine::SoundClip>& Clip() const { return sound.Clip(); }

  // Only while it plays
  void SetVolume(float newVolume);  // of the fade; a running fade goes on from there
  void FadeToVolume(float endVolume, float inSpeed, float outSpeed);
  void FadeToVolume(float startVolume, float endVolume, float inSpeed, float outSpeed);
  void FadeToPitch(float endPitch, float inSpeed, float outSpeed);

  bool IsFadingOut() const { return volume.IsFadingOut(); }
  bool IsFadedOut() const { return !volume.IsRunning() && sound.Volume() == 0; }

  bool keepPlayingWhenZeroVolume = false;

 private:
  friend class VolumeFadeGroup;
  void Update();

  VolumeFadeGroup& group;
  engine::SoundSource sound;
  float baseVolume = 1;
  Fade volume{1}, pitch{1};
  std::optional<float> silentSince;  // on the interface clock
};

/// All groups of a scene, by name.
class VolumeFadeGroups {
 public:
  enum class GroupNames {
    GameplayBasic,
    MainCharacterFallClothFlap,
    MainCharacterLand,
    GreenTorchFire,
    Secret,
    BeeFlyingLoop,
    ButterflySpawnerFlyingLoop,
    BeachTempleEntrance,
    UI,
    Count
  };

  VolumeFadeGroup& operator[](GroupNames name) { return groups[static_cast<size_t>(name)]; }
  void Update() {
    for (VolumeFadeGroup& group : groups) group.Update();
  }

 private:
  std::array<VolumeFadeGroup, static_cast<size_t>(GroupNames::Count)> groups;
};
