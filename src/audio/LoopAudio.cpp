#include "audio/LoopAudio.h"

#include "audio/AudioHub.h"
#include "engine/maths/Random.h"

LoopAudio::LoopAudio(AudioHub& hub, std::string_view clip, Speeds speeds, VolumeFadeGroups::GroupNames group,
                     Start start)
    : hub(hub),
      clip(clip),
      speeds(speeds),
      start(start),
      source(hub.volumeFadeGroups[group], hub.sfxReverbGroup, true) {}

void LoopAudio::Play(float volume, float pitch) {
  if (IsPlaying()) return;
  auto found = hub.Clip(clip);
  float anywhere = found && start == Start::Anywhere ? Random::Range(0.0f, found->Length() / 2) : 0;
  if (!source.Play(std::move(found), 1, pitch, anywhere)) return;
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
