#include "audio/AudioHub.h"
#include "audio/AudioManager.h"
#include "engine/maths/Random.h"
#include "kit/Logging.h"

namespace {

using MusicLayerNames = AudioManager::MusicLayerNames;
constexpr auto melody = MusicLayerNames::Layer2;

std::deque<MusicLayer>& Layers() { return AudioHub::Current().musicLayers; }

/// Returns null, and logs an error if the stage has music but not this layer.
MusicLayer* Find(MusicLayerNames name) {
  auto index = static_cast<size_t>(name);
  if (index < Layers().size()) return &Layers()[index];
  if (!Layers().empty()) Logging::LogError("this stage has no music layer " + std::to_string(index));
  return nullptr;
}

bool IsPlayingAnyMusicLayer() {
  return std::any_of(Layers().begin(), Layers().end(), [](MusicLayer& layer) { return layer.IsPlaying(); });
}

/// A full fade at this speed takes about `fadeTime` seconds.
float FadeTimeToSpeed(float fadeTime) { return fadeTime <= 0 ? -1 : 0.18f / fadeTime; }

}  // namespace

void AudioManager::FadeInMusicLayer(MusicLayerNames name, float fadeTime, bool getUnstuckIfNeeded,
                                    bool startSoloLayerAtFullVolume) {
  AudioHub& hub = AudioHub::Current();
  if (getUnstuckIfNeeded) {
    if (name != melody) Logging::LogError("unexpected layer to get unstuck for");
    hub.isStuck = hub.wasMelodyPlayingOnPlayerStuck = false;
  } else if (name == melody && hub.isStuck) {
    hub.wasMelodyPlayingOnPlayerStuck = true;
    return;
  }

  MusicLayer* solo = Find(name);
  if (!solo) return;
  if (!IsPlayingAnyMusicLayer()) {
    for (MusicLayer& layer : Layers()) layer.Start(&layer == solo && startSoloLayerAtFullVolume ? 1 : 0);
    if (startSoloLayerAtFullVolume) return;
  } else if (!solo->IsPlaying()) {
    solo->Start(0);
  }
  solo->FadeIn(FadeTimeToSpeed(fadeTime));
}

void AudioManager::StopMusicLayers() {
  if (!IsPlayingAnyMusicLayer()) return Logging::LogError("no music playing");
  for (MusicLayer& layer : Layers()) layer.Stop();
}

void AudioManager::FadeOutMusicLayer(MusicLayerNames name, float fadeTime, bool useExitPoints) {
  AudioHub& hub = AudioHub::Current();
  if (name == melody && hub.isStuck)
    hub.wasMelodyPlayingOnPlayerStuck = false;
  else if (MusicLayer* layer = Find(name))
    layer->FadeOut(FadeTimeToSpeed(fadeTime), useExitPoints);
}

void AudioManager::FadeInCoreMusicLayers(int floorCount, float fadeTime, bool getUnstuckIfNeeded) {
  auto fadeIn = [&](MusicLayerNames layer) { FadeInMusicLayer(layer, fadeTime, getUnstuckIfNeeded, true); };
  if (floorCount >= 2) fadeIn(MusicLayerNames::Layer0);
  if (floorCount >= 1) fadeIn(MusicLayerNames::Layer1);
  if (floorCount >= 3) fadeIn(MusicLayerNames::Layer2);
}

void AudioManager::FadeOutCoreMusicLayers(float fadeTime, bool useExitPoints) {
  size_t coreCount = std::min<size_t>(Layers().size(), 3);
  for (size_t i = 0; i < coreCount; ++i) Layers()[i].ClearFadeIn();
  for (size_t i = 0; i < coreCount; ++i) FadeOutMusicLayer(static_cast<MusicLayerNames>(i), fadeTime, useExitPoints);
}

void AudioManager::PlayHubLevelMusic(MusicLayerNames upToMusicLayer) {
  auto last = static_cast<size_t>(upToMusicLayer);
  if (!Find(upToMusicLayer)) return;
  float start = last == 0 ? 0 : Random::Range(0.0f, Layers()[0].Length() / 4);
  for (size_t i = 0; i <= last; ++i) Layers()[i].Start(1, start);
}

void AudioManager::PlayHubFallingSequenceMusic() {
  if (MusicLayer* bed = Find(MusicLayerNames::Layer3)) bed->Start(1);
}

AudioManager::MusicLayerNames AudioManager::ChallengeLayerName() {
  return static_cast<MusicLayerNames>(AudioHub::Current().challengeLayer);
}
AudioManager::MusicLayerNames AudioManager::ChallengePanicLayerName() {
  return static_cast<MusicLayerNames>(AudioHub::Current().challengePanicLayer);
}

bool AudioManager::IsPlayerStuck() { return AudioHub::Current().isStuck; }

void AudioManager::OnPlayerStuck() {
  AudioHub& hub = AudioHub::Current();
  if (hub.isStuck) return Logging::LogError("already stuck");
  if (Layers().size() < 3) return;
  MusicLayer& layer = *Find(melody);
  bool isHeard = layer.IsFadedInOrFadingIn();
  hub.wasMelodyPlayingOnPlayerStuck = (isHeard || layer.IsFadeInScheduled()) && !layer.IsFadeOutScheduled();
  if (isHeard) layer.FadeOut(-1, true);
  layer.ClearFadeIn();
  hub.isStuck = true;
}

void AudioManager::OnPlayerUnstuck() {
  AudioHub& hub = AudioHub::Current();
  if (!hub.isStuck) return Logging::LogError("not stuck");
  hub.isStuck = false;
  if (std::exchange(hub.wasMelodyPlayingOnPlayerStuck, false)) FadeInMusicLayer(melody, -1, false, true);
}
