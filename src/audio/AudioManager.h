#pragma once
#include "audio/Sounds.h"
#include "engine/maths/Curve.h"
#include "engine/scene/Component.h"
#include "kit/SceneMemory.h"

struct AudioHub;

/// The sound hub of a scene: the sounds of Sounds.h and those with rules of their own, the music, and fades of
/// everything that sounds.
///
/// Without a hub in the scene, or without its clip, an operation does nothing. Level objects don't start their loops
/// here: each kind says how loud it wants to be (`Notices::AddLoopVolume`).
class AudioManager : public Component, public OnlyOne<AudioManager>, public Sounds {
 public:
  enum class MusicLayerNames { Layer0, Layer1, Layer2, Layer3, Layer4, Layer5 };

  static const SoundLevels& Levels();

  // The player's settings, 0 to 1.
  static inline std::pair<float, float> (*chosenVolumes)() = [] { return std::pair(1.0f, 1.0f); };  // music, sounds
  static void SetMusicVolume(float volume);
  static void SetSfxVolume(float volume);

  // All sounds of play and the music; interface sounds go on. A speed of 0.3 takes 0.6 s.
  static void FadeVolumeGameplay(float startVolume, float endVolume, float fadeInSpeed, float fadeOutSpeed,
                                 bool onlyBasic = false, float timeDelay = 0);
  static void SetVolumeGameplay(float volume);
  static void StopAudioGameplay();  // at once, the music too

  // Music: stems that loop in step and are faded in and out. A fade time of 0 or less means the layer's own.
  static void FadeInMusicLayer(MusicLayerNames layer, float fadeTime, bool getUnstuckIfNeeded,
                               bool startSoloLayerAtFullVolume);
  static void FadeOutMusicLayer(MusicLayerNames layer, float fadeTime, bool useExitPoints);
  static void StopMusicLayers();
  static void FadeInCoreMusicLayers(int floorCount, float fadeTime, bool getUnstuckIfNeeded);
  static void FadeOutCoreMusicLayers(float fadeTime, bool useExitPoints);
  static void PlayHubLevelMusic(MusicLayerNames upToMusicLayer);
  static void PlayHubFallingSequenceMusic();
  static MusicLayerNames ChallengeLayerName();
  static MusicLayerNames ChallengePanicLayerName();
  /// While the player is stuck the melody stays away; it comes back with the next success.
  static void OnPlayerStuck();
  static void OnPlayerUnstuck();
  static bool IsPlayerStuck();

  // The heroine
  static void PlayMainCharacterLandAudioClip(bool soft, float landSpeed);
  static void SetVolumeMainCharacterLandAudioClip(float volume);  // of all landings
  static void RestoreDefaultVolumeMainCharacterLandAudioClip() { SetVolumeMainCharacterLandAudioClip(1); }
  static void PlayMainCharacterBumpHeadAudioClip(float velocity);
  static void PlayMainCharacterFallClothFlapAudioClip(float fallSpeedVolume);
  static void SetFallSpeedVolumeMainCharacterFallClothFlapAudioClip(float fallSpeedVolume);
  static void StopMainCharacterFallClothFlapAudioClip(bool kill);  // `kill`: silent until play is next faded in
  static bool IsPlayingMainCharacterFallClothFlapAudioClip();

  // Platforms and hazards
  static void PlayRotoballRollAudioClip(float volume, float pitch);
  static void PlayRotoballClimbAudioClip(float volume, float pitch);
  static void PlayRotoballLandOnTiletrackAudioClip(float volume);
  static void PlayRotoballCapReboundAudioClip(float volume);
  static void PlayRotoballWakeup(float volume);
  static void PlaySpikeRowImpactClip(int clip);
  static void PlaySpikeRowRollClip();
  static void StopSpikeRowRollClip();

  // Pickups
  static void PlayMainCharacterPickupPearlAudioClip(int score);

  // Hub, story and challenge rooms
  static void PlaySaveTotemActivateAudioClip(float proximityVolume);
  static void SetProximityVolumeSaveTotemActivateAudioClip(float proximityVolume);
  static bool IsPlayingSaveTotemActivateAudioClip();
  static void PlayClock(bool fast);  // fades the other one out
  static bool IsPlayingClock(bool fast);
  static void StopClock();
  static void PlayHubEnergyCableActivate(int cable);
  static bool PlayHubFallingSequenceStarClip();  // call it every frame; true when a star has twinkled

  /// Sets the volume of the sound that she hears under water, until she leaves it.
  static void SetVolumeWaterLoopInsideAudioClip(float volume);

  // Weather: loops that go on until they are stopped
  static void PlayRainLoopAmbientAudioClip(float volume);
  static void StopRainLoopAmbientAudioClip();
  static void PlayWindLoopAmbientAudioClip(float volume);
  static void SetVolumeWindLoopAmbientAudioClip(float volume);
  static void StopWindLoopAmbientAudioClip();
  static void PlayWavesLoopAmbientAudioClip(float volume);
  static void SetVolumeWavesLoopAmbientAudioClip(float volume);
  static void StopWavesLoopAmbientAudioClip();
  static bool IsPlayingWavesLoopAmbientAudioClip();

  AudioManager();
  ~AudioManager() override;
  void Describe(Fields& fields) override;
  AudioHub& Hub();

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnLateStep() override;

 private:
  SoundLevels levels;
  // From a setting of 0 to 1 to decibels
  Curve masterMixerMusicVolumeCurve, masterMixerSfxVolumeCurve;

  std::unique_ptr<AudioHub> hub;
  bool isGameplayFadePending = false;
};
