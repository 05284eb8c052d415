#include "hub/tale/FoxTutorial.h"

#include "audio/AudioPlayer.h"
#include "effects/FxSprite.h"
#include "effects/SpriteTrail.h"

void FoxTutorial::Describe(Fields& fields) {
  MEMBERS(fields, animationType, spriteAnimator, spriteTrail, playRevealSecretInsteadOfRun);
  fields.Operation("Init", &FoxTutorial::Init);
  fields.Operation("Play", &FoxTutorial::Play);
  fields.Operation("PlayClip", &FoxTutorial::PlayClip);
  fields.Operation("EnableSpriteTrail", &FoxTutorial::EnableSpriteTrail);
  fields.Operation("OnAnimationComplete", &FoxTutorial::OnAnimationComplete);
  fields.Operation("PlayDisappearSound", &FoxTutorial::PlayDisappearSound);
  fields.Operation("PlayJumpSound", &FoxTutorial::PlayJumpSound);
  fields.Operation("PlayLandSound", &FoxTutorial::PlayLandSound);
  fields.Operation("PlayRevealSecretAreaSound", &FoxTutorial::PlayRevealSecretAreaSound);
  fields.Operation("PlayRunSound", &FoxTutorial::PlayRunSound);
}

void FoxTutorial::OnFirstRun() {
  animator = &object().Require<engine::Animator>();
  EnableSpriteTrail(0);
  Init(animationType);
}

void FoxTutorial::Init(AnimationType type) {
  constexpr const char* triggers[] = {"JumpRight",     "JumpLeft",    "RunRight", "RunLeft",
                                      "SequenceStart", "SequenceMid", "RunIntro", "SequenceAlternateEnding"};
  if (auto index = static_cast<size_t>(type); index < std::size(triggers)) animator->SetTrigger(triggers[index]);
}

void FoxTutorial::Play(Side) { animator->SetTrigger("Play"); }

void FoxTutorial::EnableSpriteTrail(int start) {
  if (spriteTrail) start == 1 ? spriteTrail->StartDropping() : spriteTrail->StopDropping();
}

void FoxTutorial::OnAnimationComplete() {
  FxSprite::Spawn(spriteAnimator->object().Position(), FxSprite::Clips::MainCharacterDisappearSmoke, true, 3);
  object().SetActive(false);
}

void FoxTutorial::PlayDisappearSound() { AudioPlayer::foxDisappear.Play(); }
void FoxTutorial::PlayJumpSound() { AudioPlayer::foxJump.Play(); }
void FoxTutorial::PlayLandSound() { AudioPlayer::foxLand.Play(); }
void FoxTutorial::PlayRevealSecretAreaSound() { AudioPlayer::foxRevealSecretArea.Play(); }
void FoxTutorial::PlayRunSound() {
  (playRevealSecretInsteadOfRun ? AudioPlayer::foxRevealSecretArea : AudioPlayer::foxRun).Play();
}
