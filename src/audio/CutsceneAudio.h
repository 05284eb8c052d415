#pragma once
#include "engine/sound/SoundSource.h"
#include "kit/Platform.h"

/// The music of a cutscene: one clip from beginning to end, apart from the sound hub's layers and fades.
class CutsceneAudio : public Component {
 public:
  void Describe(Fields& fields) override;

  void FadeOut(float fadeTime) { StartRoutine(FadeOutRoutine(fadeTime)); }
  Routine FadeOutRoutine(float fadeTime);  // to silence; seconds of scaled time

 protected:
  void OnCreate() override;

 private:
  std::shared_ptr<engine::SoundClip> musicAudioClip;
  bool loop = false;
  engine::SoundSource audioSource;
};
