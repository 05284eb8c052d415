#include "character/states/PortalStates.h"

#include "audio/AudioPlayer.h"
#include "camera_fx/FxSprite.h"

using States = MainCharacterMove::States;

void States::AppearingIntoLevelPortalAppearing::begin() {
  hasPortalAppeared = hasMainCharacterAppeared = false;
  startTime = GameTime::time;
  Physics().Clear();
  if (!Ground().IsLockedPosition()) Ground().LockPosition();
  Heroine().Picture().visible = false;
}

void States::AppearingIntoLevelPortalAppearing::update(float) {
  constexpr float portalTime = 1, appearTime = 1.5f;
  using Clips = FxSprite::Clips;
  UNBUILT();  // blue once the stage has been completed
  float passed = GameTime::time - startTime;
  if (passed > portalTime && !std::exchange(hasPortalAppeared, true)) {
    int order = 0;
    for (Clips clip : {Clips::MainCharacterPortalOpenPink, Clips::MainCharacterPortalGradientOpenPink})
      Heroine().StoreDustFxSprite(FxSprite::Spawn(Owner().Position(), clip, true, order++));
    AudioPlayer::mainCharacterExitingLevelPortal.Play();
    Heroine().lockFloorAndCameraUntilLanded = true;
  }
  if (!hasMainCharacterAppeared) {
    if (passed <= appearTime) return;
    hasMainCharacterAppeared = true;
    Play("portInPink");
    Heroine().Picture().visible = true;
  }
  if (Animator().IsPlaying()) return;
  Physics().SetVelocity({0, -0.5f, 0});
  Owner().SwitchToFalling();
}

void States::DisappearingIntoLevelPortalDisappearing::begin() {
  Physics().Clear();
  if (!Ground().IsLockedPosition()) Ground().LockPosition();
  Play("portOut");
  AudioPlayer::mainCharacterFallIntoPortal.Play();
}
