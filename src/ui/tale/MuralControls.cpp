#include "ui/tale/MuralControls.h"

#include "audio/AudioPlayer.h"
#include "audio/ProximityVolume.h"
#include "services/GameSettings.h"

static bool IsInverted() { return GameServices::GameSettings::Instance().InvertControls; }

void MuralControls::Describe(Fields& fields) {
  fields.Operation("AllowSoundPlay", &MuralControls::AllowSoundPlay);
  fields.Operation("DontAllowSoundPlay", &MuralControls::DontAllowSoundPlay);
}

void MuralControls::OnFirstRun() {
  animator = object().GetBelow<SpriteAnimator>();
  PlayClip();
}

void MuralControls::OnStep() {
  if (IsInverted() != prevInvertSetting) PlayClip();
}

void MuralControls::PlayClip() {
  prevInvertSetting = IsInverted();
  animator->PlayFrom(prevInvertSetting ? "Swipe" : "Swipe Inverted");
}

void MuralControls::AllowSoundPlay() {
  DontAllowSoundPlay();
  animator->onFrameEvent.Add({this, &MuralControls::OnAnimationTrigger});
}

void MuralControls::DontAllowSoundPlay() { animator->onFrameEvent.Remove(this); }

void MuralControls::OnAnimationTrigger(SpriteAnimator&, const engine::Clip&, int) {
  constexpr float inner = -0.3f, outer = 2.45f;
  AudioPlayer::uiMuralControls.Play(ProximityVolume(object().Position(), inner, outer));
}
