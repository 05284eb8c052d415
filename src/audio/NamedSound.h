#pragma once
#include <string_view>

/// The sources that a named sound is played on. The first two follow the fades of play, the others do not.
enum class SoundPool { Gameplay, Beach, Ui, UiLoop };

/// A sound that is simply played. It never overlaps itself: played again, it starts again.
struct OneShotAudio {
  constexpr OneShotAudio(std::string_view clip, float pitchRand = 0, float volumeBase = 1,
                         SoundPool pool = SoundPool::Gameplay)
      : clip(clip), pitchRand(pitchRand), volumeBase(volumeBase), pool(pool) {}
  OneShotAudio(const OneShotAudio&) = delete;  // a sound is known by its address

  void Play() const;
  void PlayFadeIn(float timeOffset, float fadeSpeed) const;  // from `timeOffset` seconds into the clip
  void SetVolume(float share) const;                         // of its own, while it plays
  void Stop() const;

  std::string_view clip;
  float pitchRand;
  float volumeBase;
  SoundPool pool;
};

/// A sound of the interface: it goes on while play is silent.
struct UiAudio : OneShotAudio {
  constexpr UiAudio(std::string_view clip, float pitchRand = 0, float volumeBase = 1)
      : OneShotAudio(clip, pitchRand, volumeBase, SoundPool::Ui) {}
};

/// A sound of the interface that repeats until its `Stop`.
struct UiLoopAudio : OneShotAudio {
  constexpr UiLoopAudio(std::string_view clip) : OneShotAudio(clip, 0, 1, SoundPool::UiLoop) {}
};

/// A sound that is told how near its object is, 0 to 1. A farther one never cuts off a nearer one.
struct ProximityAudio {
  constexpr ProximityAudio(std::string_view clip, float pitchRand = 0) : clip(clip), pitchRand(pitchRand) {}
  ProximityAudio(const ProximityAudio&) = delete;

  void Play(float proximityVolume, float pitchBase = 1) const;

  std::string_view clip;
  float pitchRand;
};
