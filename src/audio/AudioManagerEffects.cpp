#include "audio/AudioHub.h"
#include "audio/AudioManager.h"
#include "audio/AudioPlayer.h"
#include "engine/maths/Functions.h"
#include "engine/maths/Random.h"
#include "kit/GameTime.h"
#include "kit/Logging.h"
#include "kit/MiscMethods.h"

using enum VolumeFadeGroups::GroupNames;

// The heroine

void AudioManager::PlayMainCharacterLandAudioClip(bool soft, float landSpeed) {
  AudioHub& hub = AudioHub::Current();
  bool plays = soft ? hub.Play(EffectSources::landing, "_audio/sfx_land_soft", hub.levels.mainCharacterLandSoft)
                    : hub.Play(EffectSources::landing, "_audio/sfx_land_hard", hub.levels.mainCharacterLandHard);
  if (plays) hub.Source(EffectSources::landing).SetVolume(landSpeed);
}

void AudioManager::SetVolumeMainCharacterLandAudioClip(float volume) {
  AudioHub::Current().volumeFadeGroups[MainCharacterLand].SetVolume(volume);
}

void AudioManager::PlayMainCharacterBumpHeadAudioClip(float velocity) {
  AudioHub& hub = AudioHub::Current();
  hub.Play(35, "_audio/sfx_bump_head", hub.levels.mainCharacterBumpHead.Times(InverseLerp(0.3f, 2, velocity)));
}

void AudioManager::PlayMainCharacterFallClothFlapAudioClip(float fallSpeedVolume) {
  AudioHub& hub = AudioHub::Current();
  hub.clothFlap.Follow(fallSpeedVolume * hub.levels.mainCharacterFallClothFlapVol);
}
void AudioManager::SetFallSpeedVolumeMainCharacterFallClothFlapAudioClip(float fallSpeedVolume) {
  if (IsPlayingMainCharacterFallClothFlapAudioClip()) PlayMainCharacterFallClothFlapAudioClip(fallSpeedVolume);
}
void AudioManager::StopMainCharacterFallClothFlapAudioClip(bool kill) {
  AudioHub& hub = AudioHub::Current();
  if (kill)
    hub.volumeFadeGroups[MainCharacterFallClothFlap].FadeToVolume(0, 0.2f, 0.15f);
  else
    hub.clothFlap.Stop();
}
bool AudioManager::IsPlayingMainCharacterFallClothFlapAudioClip() { return AudioHub::Current().clothFlap.IsPlaying(); }

void AudioManager::PlayMainCharacterPickupPearlAudioClip(int score) {
  if (score == 15) return AudioPlayer::PlayRandom(AudioPlayer::pickupGem15Points);
  AudioHub& hub = AudioHub::Current();
  if (score >= 1 && score <= 5) return void(hub.Play(0, "_audio/_pickupPearlWhite/", hub.levels.pearlPoint));
  size_t special = score < 1 ? 4 : score <= 25 ? 0 : score <= 100 ? 1 : score <= 300 ? 2 : 3;
  auto& clips = hub.ClipsIn("_audio/_pickupSpecial/");
  if (special < clips.size()) hub.Play(46, clips[special]->name, hub.levels.pearlPoint);
}

// The rolling ball

namespace {

/// A ball that is farther away does not cut off a nearer one.
void PlayForNearest(int source, std::string_view clip, const SoundLevel& level, float nearness) {
  AudioHub& hub = AudioHub::Current();
  EffectSource& playing = hub.Source(source);
  if (!playing.IsPlaying() || nearness > playing.Volume()) hub.Play(source, clip, level);
}

constexpr float nearlyAsNear = 0.8f;  // enough to take over rolling and climbing

}  // namespace

void AudioManager::PlayRotoballRollAudioClip(float volume, float pitch) {
  PlayForNearest(21, "_audio/_rotoball/_rolling/", Levels().rotoballRoll.Times(volume, pitch), volume / nearlyAsNear);
}
void AudioManager::PlayRotoballClimbAudioClip(float volume, float pitch) {
  PlayForNearest(22, "_audio/_rotoball/sfx_platform upwards loop", Levels().rotoballClimb.Times(volume, pitch),
                 volume / nearlyAsNear);
}
void AudioManager::PlayRotoballLandOnTiletrackAudioClip(float volume) {
  PlayForNearest(23, "_audio/_rotoball/sfx_platform land_01", Levels().rotoballLand.Times(volume), volume);
}
void AudioManager::PlayRotoballCapReboundAudioClip(float volume) {
  PlayForNearest(23, "_audio/_rotoball/sfx_platform land_01", Levels().rotoballCapRebound.Times(volume), volume);
}
void AudioManager::PlayRotoballWakeup(float volume) {
  PlayForNearest(23, "_audio/_rotoball/Fire_EyerollerLand", {volume}, volume);
}

// The spike row

void AudioManager::PlaySpikeRowImpactClip(int clip) {
  AudioHub& hub = AudioHub::Current();
  auto& clips = hub.ClipsIn("_audio/_spikeRow/_impact/");
  auto index = static_cast<size_t>(clip);
  if (index < clips.size())
    hub.spikeRowImpacts[index].Play(clips[index], hub.levels.spikeRowImpactVol, 1);
  else if (!clips.empty())
    Logging::LogError("clip out of range");
}
void AudioManager::PlaySpikeRowRollClip() {
  AudioHub& hub = AudioHub::Current();
  hub.spikeRowRoll.Follow(hub.levels.spikeRowRollVol);
}
void AudioManager::StopSpikeRowRollClip() { AudioHub::Current().spikeRowRoll.Stop(); }

// Hub, story and challenge rooms

void AudioManager::PlaySaveTotemActivateAudioClip(float proximityVolume) {
  AudioHub& hub = AudioHub::Current();
  hub.Play(EffectSources::saveTotem, "_audio/sfx_checkpoint", hub.levels.checkpoint);
  SetProximityVolumeSaveTotemActivateAudioClip(proximityVolume);
}
void AudioManager::SetProximityVolumeSaveTotemActivateAudioClip(float proximityVolume) {
  if (IsPlayingSaveTotemActivateAudioClip())
    AudioHub::Current().Source(EffectSources::saveTotem).SetVolume(std::max(proximityVolume, 0.1f));
}
bool AudioManager::IsPlayingSaveTotemActivateAudioClip() {
  return AudioHub::Current().Source(EffectSources::saveTotem).IsPlaying();
}

void AudioManager::PlayClock(bool fast) {
  AudioHub& hub = AudioHub::Current();
  (fast ? hub.fastClock : hub.slowClock).Play(hub.levels.clockTickVol);
  (fast ? hub.slowClock : hub.fastClock).Stop();
}
bool AudioManager::IsPlayingClock(bool fast) {
  AudioHub& hub = AudioHub::Current();
  return (fast ? hub.fastClock : hub.slowClock).IsPlaying();
}
void AudioManager::StopClock() {
  AudioHub::Current().fastClock.Stop();
  AudioHub::Current().slowClock.Stop();
}

void AudioManager::PlayHubEnergyCableActivate(int cable) {
  AudioHub& hub = AudioHub::Current();
  auto& clips = hub.ClipsIn("_audio/_hub/_energyCables/");
  if (static_cast<size_t>(cable) < clips.size()) hub.Play(49, clips[static_cast<size_t>(cable)]->name, {});
}

bool AudioManager::PlayHubFallingSequenceStarClip() {
  AudioHub& hub = AudioHub::Current();
  const engine::Camera* camera = engine::Camera::Main();
  if (hub.fallingStars.empty() || !camera) return false;
  Vector3 view = MiscMethods::CalculateCameraBounds(1, 1, *camera).Size();
  float chance = 160 / (view.x * view.y) * InverseLerp(0.1f, 0.8f, GameTime::time - hub.lastFallingStarTime);
  if (Random::Value() > chance) return false;
  auto& clips = hub.ClipsIn("_audio/_hubFallSequence/_stars/");
  size_t count = hub.fallingStars.size();
  auto first = static_cast<size_t>(Random::Range(0, static_cast<int>(count)));
  for (size_t i = first; i < first + count; ++i) {
    FadedSource& star = hub.fallingStars[i % count];
    if (star.IsPlaying()) continue;
    star.Play(clips[i % clips.size()], 0.6f, 1);
    hub.lastFallingStarTime = GameTime::time;
    return true;
  }
  return false;
}

void AudioManager::SetVolumeWaterLoopInsideAudioClip(float volume) { AudioHub::Current().waterInsideVolume = volume; }

// Weather

void AudioManager::PlayRainLoopAmbientAudioClip(float volume) { AudioHub::Current().rain.Play(volume); }
void AudioManager::StopRainLoopAmbientAudioClip() { AudioHub::Current().rain.Stop(); }
void AudioManager::PlayWindLoopAmbientAudioClip(float volume) {
  AudioHub::Current().wind.Play(volume * Levels().windAmbVol);
}
void AudioManager::SetVolumeWindLoopAmbientAudioClip(float volume) {
  AudioHub::Current().wind.SetVolume(volume * Levels().windAmbVol);
}
void AudioManager::StopWindLoopAmbientAudioClip() { AudioHub::Current().wind.Stop(); }
void AudioManager::PlayWavesLoopAmbientAudioClip(float volume) {
  AudioHub::Current().waves.Play(volume * Levels().wavesAmbVol);
}
void AudioManager::SetVolumeWavesLoopAmbientAudioClip(float volume) {
  AudioHub::Current().waves.SetVolume(volume * Levels().wavesAmbVol);
}
void AudioManager::StopWavesLoopAmbientAudioClip() { AudioHub::Current().waves.Stop(); }
bool AudioManager::IsPlayingWavesLoopAmbientAudioClip() { return AudioHub::Current().waves.IsPlaying(); }
