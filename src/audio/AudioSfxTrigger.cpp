#include "audio/AudioSfxTrigger.h"

#include "audio/AudioPlayer.h"

void AudioSfxTrigger::Describe(Fields& fields) {
  fields("sfx", sfx)("useSfxExtra", useSfxExtra);
  fields("sfxExtraTimeOffset", sfxExtraTimeOffset)("sfxExtraFadeInSpeed", sfxExtraFadeInSpeed);
}

namespace {

const OneShotAudio& SoundOf(AudioSfxTrigger::Sfx sfx) {
  switch (sfx) {
    case AudioSfxTrigger::Sfx::EndOfLevelFall: return AudioPlayer::mainCharacterEndOfLevelFall;
    case AudioSfxTrigger::Sfx::EndOfLevelFallFish: return AudioPlayer::mainCharacterEndOfLevelFallFish;
    case AudioSfxTrigger::Sfx::EndOfLevelFallDragonfly: return AudioPlayer::mainCharacterEndOfLevelFallDragonfly;
    default: return AudioPlayer::mainCharacterEnterSecretArea;
  }
}

}  // namespace

void AudioSfxTrigger::OnEntered(Side) {
  if (useSfxExtra)
    SoundOf(sfx).PlayFadeIn(sfxExtraTimeOffset, sfxExtraFadeInSpeed);
  else
    SoundOf(sfx).Play();
}
