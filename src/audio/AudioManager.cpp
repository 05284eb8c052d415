#include "audio/AudioManager.h"
#include "audio/AudioPlayer.h"

AudioManager* AudioManager::Instance() {
  UNBUILT();
  return nullptr;
}
const SoundLevels& AudioManager::Levels() {
  static const SoundLevels levels;
  return levels;
}
void AudioManager::SetMusicVolume(float volume) { UNBUILT(); }
void AudioManager::SetSfxVolume(float volume) { UNBUILT(); }
void AudioManager::FadeVolumeGameplay(float startVolume, float endVolume, float fadeInSpeed, float fadeOutSpeed,
                                      bool onlyBasic, float timeDelay) {
  UNBUILT();
}
void AudioManager::SetVolumeGameplay(float volume) { UNBUILT(); }
void AudioManager::FadeInMusicLayer(MusicLayerNames layer, float fadeTime, bool getUnstuckIfNeeded,
                                    bool startSoloLayerAtFullVolume) {
  UNBUILT();
}
void AudioManager::FadeOutMusicLayer(MusicLayerNames layer, float fadeTime, bool useExitPoints) { UNBUILT(); }
void AudioManager::FadeInCoreMusicLayers(int floorCount, float fadeTime, bool getUnstuckIfNeeded) { UNBUILT(); }
void AudioManager::FadeOutCoreMusicLayers(float fadeTime, bool useExitPoints) { UNBUILT(); }
void AudioManager::PlayHubLevelMusic(MusicLayerNames upToMusicLayer) { UNBUILT(); }
void AudioManager::PlayHubFallingSequenceMusic() { UNBUILT(); }
AudioManager::MusicLayerNames AudioManager::ChallengeLayerName() {
  UNBUILT();
  return MusicLayerNames::Layer0;
}
AudioManager::MusicLayerNames AudioManager::ChallengePanicLayerName() {
  UNBUILT();
  return MusicLayerNames::Layer0;
}
void AudioManager::OnPlayerStuck() { UNBUILT(); }
void AudioManager::OnPlayerUnstuck() { UNBUILT(); }
bool AudioManager::IsPlayerStuck() {
  UNBUILT();
  return false;
}
void AudioManager::PlayMainCharacterLandAudioClip(bool soft, float landSpeed) { UNBUILT(); }
void AudioManager::SetVolumeMainCharacterLandAudioClip(float volume) { UNBUILT(); }
void AudioManager::PlayMainCharacterBumpHeadAudioClip(float velocity) { UNBUILT(); }
void AudioManager::PlayMainCharacterFallClothFlapAudioClip(float fallSpeedVolume) { UNBUILT(); }
void AudioManager::SetFallSpeedVolumeMainCharacterFallClothFlapAudioClip(float fallSpeedVolume) { UNBUILT(); }
void AudioManager::StopMainCharacterFallClothFlapAudioClip(bool kill) { UNBUILT(); }
bool AudioManager::IsPlayingMainCharacterFallClothFlapAudioClip() {
  UNBUILT();
  return false;
}
void AudioManager::PlayMainCharacterDeathSpawnPearlAudioClip() { UNBUILT(); }
void AudioManager::PlayRotoballRollAudioClip(float volume, float pitch) { UNBUILT(); }
void AudioManager::PlayRotoballClimbAudioClip(float volume, float pitch) { UNBUILT(); }
void AudioManager::PlayRotoballLandOnTiletrackAudioClip(float volume) { UNBUILT(); }
void AudioManager::PlayRotoballCapReboundAudioClip(float volume) { UNBUILT(); }
void AudioManager::PlayRotoballWakeup(float volume) { UNBUILT(); }
void AudioManager::PlaySpikeRowImpactClip(int clip) { UNBUILT(); }
void AudioManager::PlaySpikeRowRollClip() { UNBUILT(); }
void AudioManager::StopSpikeRowRollClip() { UNBUILT(); }
void AudioManager::PlayMainCharacterPickupPearlAudioClip(int score) { UNBUILT(); }
void AudioManager::PlaySaveTotemActivateAudioClip(float proximityVolume) { UNBUILT(); }
void AudioManager::SetProximityVolumeSaveTotemActivateAudioClip(float proximityVolume) { UNBUILT(); }
bool AudioManager::IsPlayingSaveTotemActivateAudioClip() {
  UNBUILT();
  return false;
}
void AudioManager::PlayClock(bool fast) { UNBUILT(); }
bool AudioManager::IsPlayingClock(bool fast) {
  UNBUILT();
  return false;
}
void AudioManager::StopClock() { UNBUILT(); }
void AudioManager::PlayHubEnergyCableActivate(int cable) { UNBUILT(); }
bool AudioManager::PlayHubFallingSequenceStarClip() {
  UNBUILT();
  return false;
}
void AudioManager::PlayRainLoopAmbientAudioClip(float volume) { UNBUILT(); }
void AudioManager::StopRainLoopAmbientAudioClip() { UNBUILT(); }
void AudioManager::PlayWindLoopAmbientAudioClip(float volume) { UNBUILT(); }
void AudioManager::StopWindLoopAmbientAudioClip() { UNBUILT(); }
void AudioManager::PlayWavesLoopAmbientAudioClip(float volume) { UNBUILT(); }
void AudioManager::SetVolumeWavesLoopAmbientAudioClip(float volume) { UNBUILT(); }
void AudioManager::StopWavesLoopAmbientAudioClip() { UNBUILT(); }
bool AudioManager::IsPlayingWavesLoopAmbientAudioClip() {
  UNBUILT();
  return false;
}
void AudioManager::Describe(engine::Fields&) {}

void Effect::operator()() const { UNBUILT(); }
void LoudEffect::operator()(float volume) const { UNBUILT(); }
void ProximityEffect::operator()(float proximityVolume) const { UNBUILT(); }
void WalkEffect::operator()(float clothVolume, float stepVolume) const { UNBUILT(); }
void RunEffect::operator()() const { UNBUILT(); }

void OneShotAudio::Play() const { UNBUILT(); }
void OneShotAudio::PlayFadeIn(float timeOffset, float fadeSpeed) const { UNBUILT(); }
void OneShotAudio::Stop() const { UNBUILT(); }
void ProximityAudio::Play(float proximityVolume, float pitchBase) const { UNBUILT(); }
void AudioPlayer::PlayRandom(std::span<const OneShotAudio> sounds) { UNBUILT(); }
void AudioPlayer::PlayRandom(std::span<const ProximityAudio> sounds, float proximityVolume, float pitchBase) {
  UNBUILT();
}
