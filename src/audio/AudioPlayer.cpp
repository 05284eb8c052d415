#include "audio/AudioPlayer.h"

#include "audio/AudioHub.h"
#include "engine/maths/Random.h"

namespace {

AudioSourcePool& PoolOf(SoundPool pool) { return AudioHub::Current().pools[static_cast<size_t>(pool)]; }

float Jitter(float pitchRand) { return Random::Range(-pitchRand, pitchRand); }

template <class Sound>
const Sound& AnyOf(std::span<const Sound> sounds) {
  return sounds[static_cast<size_t>(Random::Range(0, static_cast<int>(sounds.size())))];
}

}  // namespace

void OneShotAudio::Play() const { PlayFadeIn(0, 0); }

void OneShotAudio::PlayFadeIn(float timeOffset, float fadeSpeed) const {
  auto& source = PoolOf(pool).Get(this);
  bool plays =
      source.Play(AudioHub::Current().Clip(clip), volumeBase, 1 + Jitter(pitchRand), std::max(timeOffset, 0.0f));
  if (plays && fadeSpeed > 0) source.FadeToVolume(0, 1, fadeSpeed, fadeSpeed);
}

void OneShotAudio::SetVolume(float share) const {
  if (auto* source = PoolOf(pool).Find(this)) source->SetVolume(share);
}

void OneShotAudio::Stop() const {
  if (auto* source = PoolOf(pool).Find(this)) source->Stop();
}

void ProximityAudio::Play(float proximityVolume, float pitchBase) const {
  auto& source = PoolOf(SoundPool::Gameplay).Get(this);
  if (source.IsPlaying() && proximityVolume < source.lastProximityVolume) return;
  source.lastProximityVolume = proximityVolume;
  source.Play(AudioHub::Current().Clip(clip), proximityVolume, pitchBase + Jitter(pitchRand));
}

void AudioPlayer::PlayRandom(std::span<const OneShotAudio> sounds) { AnyOf(sounds).Play(); }
void AudioPlayer::PlayRandom(std::span<const ProximityAudio> sounds, float proximityVolume, float pitchBase) {
  AnyOf(sounds).Play(proximityVolume, pitchBase);
}

void AudioPlayer::Clear() {
  for (AudioSourcePool& pool : AudioHub::Current().pools) pool.Clear();
}
