#include "audio/AudioManager.h"

#include "audio/AudioHub.h"
#include "engine/maths/Curve.h"
#include "engine/scene/Fields.h"
#include "kit/Logging.h"
#include "kit/StageNames.h"

namespace {

using enum VolumeFadeGroups::GroupNames;

/// The groups that hold the sounds of play.
constexpr VolumeFadeGroups::GroupNames gameplayGroups[] = {
    GameplayBasic, GreenTorchFire, Secret, BeeFlyingLoop, MainCharacterFallClothFlap, MainCharacterLand};

/// Half the setting is half the loudness.
Curve SettingToDecibels() {
  std::vector<Curve::Key> keys{{0, -80, 0, 1080}};
  for (float setting : {0.05f, 0.2f, 0.5f, 1.0f}) {
    float slope = 8.686f / setting;
    keys.push_back({setting, 20 * std::log10(setting), slope, slope});
  }
  return Curve(std::move(keys));
}

}  // namespace

AudioManager::AudioManager()
    : masterMixerMusicVolumeCurve(SettingToDecibels()), masterMixerSfxVolumeCurve(masterMixerMusicVolumeCurve) {}
AudioManager::~AudioManager() = default;

void AudioManager::Describe(Fields& fields) {
  MEMBERS(fields, levels);
  MEMBERS(fields, masterMixerMusicVolumeCurve);
  MEMBERS(fields, masterMixerSfxVolumeCurve);
}

void AudioManager::OnCreate() {
  SetInstance(this);
  hub = std::make_unique<AudioHub>(levels);
  hub->Open();
  hub->MakeMusicLayers(engine::NameOf(CleanLevelLoader::CurrentPlace()));
}

void AudioManager::OnFirstRun() {
  const auto [music, sfx] = chosenVolumes();
  SetMusicVolume(music);
  SetSfxVolume(sfx);
}

void AudioManager::OnLateStep() { hub->Update(); }

AudioHub& AudioManager::Hub() { return *hub; }
const SoundLevels& AudioManager::Levels() { return AudioHub::Current().levels; }

void AudioManager::SetMusicVolume(float volume) {
  if (Instance() && Instance()->hub->masterMixer)
    Instance()->hub->masterMixer->Set("MusicVolume", Instance()->masterMixerMusicVolumeCurve.At(volume));
}

void AudioManager::SetSfxVolume(float volume) {
  if (!Instance() || !Instance()->hub->masterMixer) return;
  float decibels = Instance()->masterMixerSfxVolumeCurve.At(volume);
  Instance()->hub->masterMixer->Set("SfxVolume", decibels);
  Instance()->hub->masterMixer->Set("SfxReverbVolume", decibels);
}

void AudioManager::FadeVolumeGameplay(float startVolume, float endVolume, float fadeInSpeed, float fadeOutSpeed,
                                      bool onlyBasic, float timeDelay) {
  if (!Instance()) return;
  if (Instance()->isGameplayFadePending) return Logging::LogError("Already running coroutine to wait for fade");
  auto fade = [=] {
    Instance()->isGameplayFadePending = false;
    for (auto group : gameplayGroups)
      if (!onlyBasic || (group != MainCharacterFallClothFlap && group != MainCharacterLand))
        Instance()->hub->volumeFadeGroups[group].FadeToVolume(startVolume, endVolume, fadeInSpeed, fadeOutSpeed);
  };
  if (timeDelay == 0) return fade();
  Instance()->isGameplayFadePending = true;
  Instance()->CallAfter(timeDelay, fade);
}

void AudioManager::SetVolumeGameplay(float volume) {
  if (!Instance()) return;
  for (auto group : {GameplayBasic, MainCharacterFallClothFlap, MainCharacterLand, GreenTorchFire})
    Instance()->hub->volumeFadeGroups[group].SetVolume(volume);
}

void AudioManager::StopAudioGameplay() {
  if (!Instance()) return;
  for (auto group : gameplayGroups) Instance()->hub->volumeFadeGroups[group].StopAllAudioSources();
}
