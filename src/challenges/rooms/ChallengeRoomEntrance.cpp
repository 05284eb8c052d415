#include "challenges/rooms/ChallengeRoomEntrance.h"

#include "audio/AudioPlayer.h"
#include "pickups/TriggerPickup.h"

void ChallengeRoomEntrance::OnCreate() {
  frameSpriteAnimator = object().Get<SpriteAnimator>("frame");
  iconSpriteAnimator = object().Get<SpriteAnimator>("icon");
  triggerPickup = object().Get<TriggerPickup>();
  triggerPickup->SetOnPickedUpMethod({this, [this](BasePickup&, Side) { OnPassed(); }});
  needSwitchToComplete ? SetComplete() : Show("frame_incomplete", "icon_incomplete");
}

void ChallengeRoomEntrance::SetComplete() {
  needSwitchToComplete = true;
  if (frameSpriteAnimator) Show("frame_complete", "icon_complete");
}

void ChallengeRoomEntrance::CompleteOnTrigger() {
  completeOnTrigger = true;
  if (!triggerPickup) return;
  triggerPickup->Arm();
  triggerPickup->TriggerIfOverlapping();  // light may have set her down before it
}

void ChallengeRoomEntrance::OnPassed() {
  if (!std::exchange(completeOnTrigger, false)) return;
  Show("frame_complete", "icon_completing");
  AudioPlayer::challengeRoomEntrance_complete.Play();
  onCompletingMethod(*this);
}

void ChallengeRoomEntrance::SetOnCompletingMethod(Callback<void(ChallengeRoomEntrance&)> method) {
  if (onCompletingMethod) return Logging::LogError("method already set");
  onCompletingMethod = std::move(method);
}

void ChallengeRoomEntrance::Show(const char* frame, const char* icon) const {
  frameSpriteAnimator->PlayFrom(frame);
  iconSpriteAnimator->PlayFrom(icon);
}
