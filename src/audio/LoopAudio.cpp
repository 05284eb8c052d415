#include "audio/LoopAudio.h"

#include "audio/AudioHub.h"
#include "engine/maths/Random.h"

namespace {

/// The heroine's clothes are as near as her steps: they do not echo.
std::shared_ptr<const engine::MixerGroup> MixerGroupOf(const AudioHub& hub, VolumeFadeGroups::GroupNames group) {
  bool isHers = group == VolumeFadeGroups::GroupNames::MainCharacterFallClothFlap;
  return isHers ? hub.sfxNoReverbGroup : hub.sfxReverbGroup;
}

}  // namespace

LoopAudio::LoopAudio(AudioHub& hub, std::string_view clip, Speeds speeds, VolumeFadeGroups::GroupNames group,
                     Start start)
    : hub(hub),
      clip(clip),
      speeds(speeds),
      start(start),
      source(hub.volumeFadeGroups[group], MixerGroupOf(hub, group), true) {}

void LoopAudio::Play(float volume, float pitch) {
  if (IsPlaying()) return;
  auto found = hub.Clip(clip);
  float share = start == Start::InFirstHalf ? 0.5f : start == Start::Anywhere ? 1 : 0;
  float from = found && share > 0 ? Random::Range(0.0f, share * found->Length()) : 0;
  if (!source.Play(std::move(found), 1, pitch, from)) return;
  if (start == Start::Loud)
    source.SetVolume(volume);
  else
    source.FadeToVolume(0, volume, speeds.in, speeds.out);
}

void LoopAudio::SetVolume(float volume, float pitch) {
  if (!IsPlaying()) return;
  source.FadeToVolume(volume, speeds.in, speeds.out);
  source.FadeToPitch(pitch, speeds.in, speeds.out);
}

void LoopAudio::Stop() {
  if (IsPlaying()) source.FadeToVolume(0, speeds.in, speeds.stop);
}

void LoopAudio::Follow(float volume, float pitch) {
  if (volume == -1)
    Stop();
  else if (IsPlaying())
    SetVolume(volume, pitch);
  else
    Play(volume, pitch);
}
