#include "audio/CutsceneAudio.h"

#include "engine/time/Time.h"

void CutsceneAudio::Describe(Fields& fields) {
  MEMBERS(fields, musicAudioClip, group, loop);
  fields.Operation("FadeOut", &CutsceneAudio::FadeOut);
}

void CutsceneAudio::OnCreate() {
  if (auto mixer = engine::Resources::Load<engine::Mixer>("_audio/_mixers/masterMixer"))
    audioSource.group = mixer->Find(group);
  audioSource.loop = loop;
  audioSource.SetClip(musicAudioClip);
}

void CutsceneAudio::OnEnabled() {
  audioSource.SetVolume(1);
  audioSource.Play();
}

Routine CutsceneAudio::FadeOutRoutine(float fadeTime) {
  for (float t = 0; fadeTime > 0 && t <= 1; t += engine::Time::Delta() / fadeTime) {
    audioSource.SetVolume(1 - t);
    co_yield {};
  }
  audioSource.SetVolume(0);
}
