#pragma once
#include "engine/sound/SoundSource.h"
#include "kit/Platform.h"

/// The music, waves or steps of a cutscene: a clip that starts when its object is switched on, and ends at the latest
/// when that is switched off. The sound hub's layers and fades leave it alone.
class CutsceneAudio : public Component {
 public:
  void Describe(Fields& fields) override;

  void FadeOut(float fadeTime) { StartRoutine(FadeOutRoutine(fadeTime)); }
  Routine FadeOutRoutine(float fadeTime);  // to silence; seconds of scaled time

 protected:
  void OnCreate() override;
  void OnEnabled() override;
  void OnDisabled() override { audioSource.Stop(); }

 private:
  std::shared_ptr<engine::SoundClip> musicAudioClip;
  std::string group = "Music";  // of the mixer
  bool loop = false;
  engine::SoundSource audioSource;
};
