#include "audio/AudioManager.h"

#include "audio/AudioHub.h"
#include "engine/maths/Curve.h"
#include "engine/scene/Fields.h"
#include "kit/Logging.h"
#include "stage/CleanLevelLoader.h"
#include "stage/MainLoop.h"

Ref<AudioManager> AudioManager::instance;

namespace {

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
  fields("levels", levels);
  fields("masterMixerMusicVolumeCurve", masterMixerMusicVolumeCurve);
  fields("masterMixerSfxVolumeCurve", masterMixerSfxVolumeCurve);
}

void AudioManager::OnCreate() {
  instance = this;
  hub = std::make_unique<AudioHub>(levels);
  hub->Open();
  if (MainLoop::Instance() && MainLoop::Instance()->IsGeneratedLevel())
    UNBUILT();  // the music of the biome
  else
    hub->MakeMusicLayers(engine::NameOf(CleanLevelLoader::CurrentStageNameNotOverridden()));
}

void AudioManager::OnFirstRun() {
  UNBUILT();  // the player's settings
  SetMusicVolume(1);
  SetSfxVolume(1);
}

void AudioManager::OnLateStep() { hub->Update(); }

AudioHub& AudioManager::Hub() { return *hub; }
const SoundLevels& AudioManager::Levels() { return AudioHub::Current().levels; }

void AudioManager::SetMusicVolume(float volume) {
  if (instance && instance->hub->masterMixer)
    instance->hub->masterMixer->Set("MusicVolume", instance->masterMixerMusicVolumeCurve.At(volume));
}

void AudioManager::SetSfxVolume(float volume) {
  if (!instance || !instance->hub->masterMixer) return;
  float decibels = instance->masterMixerSfxVolumeCurve.At(volume);
  instance->hub->masterMixer->Set("SfxVolume", decibels);
  instance->hub->masterMixer->Set("SfxReverbVolume", decibels);
}

void AudioManager::FadeVolumeGameplay(float startVolume, float endVolume, float fadeInSpeed, float fadeOutSpeed,
                                      bool onlyBasic, float timeDelay) {
  if (!instance) return;
  if (instance->isGameplayFadePending) return Logging::LogError("Already running coroutine to wait for fade");
  auto fade = [=] {
    instance->isGameplayFadePending = false;
    using enum VolumeFadeGroups::GroupNames;
    for (auto group :
         {GameplayBasic, GreenTorchFire, Secret, BeeFlyingLoop, MainCharacterFallClothFlap, MainCharacterLand})
      if (!onlyBasic || (group != MainCharacterFallClothFlap && group != MainCharacterLand))
        instance->hub->volumeFadeGroups[group].FadeToVolume(startVolume, endVolume, fadeInSpeed, fadeOutSpeed);
  };
  if (timeDelay == 0) return fade();
  instance->isGameplayFadePending = true;
  instance->CallAfter(timeDelay, fade);
}

void AudioManager::SetVolumeGameplay(float volume) {
  if (!instance) return;
  using enum VolumeFadeGroups::GroupNames;
  for (auto group : {GameplayBasic, MainCharacterFallClothFlap, MainCharacterLand, GreenTorchFire})
    instance->hub->volumeFadeGroups[group].SetVolume(volume);
}
