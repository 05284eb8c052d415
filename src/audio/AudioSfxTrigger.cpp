#include "audio/AudioSfxTrigger.h"

#include "audio/AudioPlayer.h"

void AudioSfxTrigger::Describe(Fields& fields) {
  MEMBERS(fields, sfx, useSfxExtra);
  MEMBERS(fields, sfxExtraTimeOffset, sfxExtraFadeInSpeed);
}

namespace {

const OneShotAudio& SoundOf(AudioSfxTrigger::Sfx sfx) {
  switch (sfx) {
    case AudioSfxTrigger::Sfx::EndOfLevelFall: return AudioPlayer::mainCharacterEndOfLevelFall;
    case AudioSfxTrigger::Sfx::EndOfLevelFallFish: return AudioPlayer::mainCharacterEndOfLevelFallFish;
    case AudioSfxTrigger::Sfx::EndOfLevelFallDragonfly: return AudioPlayer::mainCharacterEndOfLevelFallDragonfly;
    case AudioSfxTrigger::Sfx::ChainFalls: return AudioPlayer::cagedSunChain;
    case AudioSfxTrigger::Sfx::SunWakes: return AudioPlayer::cagedSunWake;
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
