#pragma once
#include <deque>
#include <map>

#include "audio/AudioSourcePool.h"
#include "audio/Effect.h"
#include "audio/LoopAudio.h"
#include "audio/MusicLayer.h"
#include "kit/Notices.h"

/// One of the sources that effects are tied to. Effects that share a source cut each other off.
struct EffectSource : FadedSource {
  using FadedSource::FadedSource;
  std::string_view sound;  // the clip or folder that it played last
  float lastProximityVolume = -1;
};

/// The sources, loops and music of a scene. The game reaches them through AudioManager and AudioPlayer.
struct AudioHub {
  /// The hub of the current scene. Without one, a hub that has no clips, and so is silent.
  static AudioHub& Current();

  explicit AudioHub(const SoundLevels& levels);
  void Open();  // gives it clips
  void MakeMusicLayers(std::string_view stage);

  /// The clip at a path. A path that ends in "/" is a folder: its clips take turns, and none follows itself.
  std::shared_ptr<engine::SoundClip> Clip(std::string_view path);
  const std::vector<std::shared_ptr<engine::SoundClip>>& ClipsIn(std::string_view folder);

  EffectSource& Source(int number) { return fxAudioSources[static_cast<size_t>(number)]; }
  bool Play(int source, std::string_view clip, const SoundLevel& level);

  void Update();

  const SoundLevels levels;
  const std::shared_ptr<engine::Mixer> masterMixer;
  const std::shared_ptr<const engine::MixerGroup> musicGroup, sfxReverbGroup, sfxNoReverbGroup;
  VolumeFadeGroups volumeFadeGroups;

  std::deque<EffectSource> fxAudioSources;
  std::deque<FadedSource> spikeRowImpacts, fallingStars;  // one per clip; two per clip
  float lastFallingStarTime = std::numeric_limits<float>::lowest();
  std::deque<AudioSourcePool> pools;  // by SoundPool

  float waterInsideVolume = 1;  // until she leaves the water
  LoopAudio waterInside, wind, waves, rain, greenTorch, clothFlap, spikeRowRoll, slowClock, fastClock;
  std::map<AmbientLoop, LoopAudio> ambientLoops;  // as loud as level objects want them

  std::deque<MusicLayer> musicLayers;
  int challengeLayer = 0, challengePanicLayer = 0;
  bool isStuck = false, wasMelodyPlayingOnPlayerStuck = false;

 private:
  void FollowLevelObjects();
  void FollowGreenTorches();

  struct Folder {
    std::vector<std::shared_ptr<engine::SoundClip>> clips;
    int next = 0;
  };
  std::map<std::string_view, Folder> folders;
  bool isOpen = false;
};
