#include "challenges/rooms/ChallengeRoomEntrance.h"

#include "audio/AudioPlayer.h"
#include "pickups/TriggerPickup.h"

void ChallengeRoomEntrance::OnCreate() {
  frameSpriteAnimator = object().Get<SpriteAnimator>("frame");
  iconSpriteAnimator = object().Get<SpriteAnimator>("icon");
  triggerPickup = object().Get<TriggerPickup>();
  triggerPickup->SetOnPickedUpMethod({this, [this](BasePickup&, Side) { OnPassed(); }});
  Show("frame_incomplete", "icon_incomplete");
}

void ChallengeRoomEntrance::CompleteOnTrigger() {
  completeOnTrigger = true;
  triggerPickup->Arm();
}

void ChallengeRoomEntrance::OnPassed() {
  if (!std::exchange(completeOnTrigger, false)) return;
  Show("frame_complete", "icon_completing");
  AudioPlayer::challengeRoomEntrance_complete.Play();
}

void ChallengeRoomEntrance::Show(const char* frame, const char* icon) const {
  frameSpriteAnimator->PlayFrom(frame);
  iconSpriteAnimator->PlayFrom(icon);
}
