#include "ui/menu/UISwipeProgressController.h"

#include "audio/AudioPlayer.h"
#include "engine/device/Screen.h"
#include "kit/Haptics.h"

namespace VexaUI {

void UISwipeProgressController::Describe(Fields& fields) {
  MEMBERS(fields, progressDistanceThreshold, useBothDirections);
  MEMBERS(fields, onSwipeProgress, onSwipeProgressComplete, onSwipeProgressCanceled, onTapped);
}

bool UISwipeProgressController::OnBeginDrag(const engine::PointerEvent&) {
  direction = useBothDirections ? 0 : -1;
  currentProgress = 0;
  AudioPlayer::uiLandingProgressStart.Play();
  AudioPlayer::uiLandingProgressLoop.Play();
  AudioPlayer::uiLandingProgressLoop.SetVolume(0);
  Haptics::Vibrate(HapticsPattern::SoftImpact);
  return true;
}

bool UISwipeProgressController::OnDrag(const engine::PointerEvent& event) {
  constexpr float screenWidth = 187;  // units
  float distance = (event.position.x - event.pressPosition.x) * screenWidth / engine::Screen::Width();
  if (direction == 0) direction = glm::sign(distance);
  currentProgress = Clamp01(distance * direction / std::max(progressDistanceThreshold, 1.0f));
  AudioPlayer::uiLandingProgressLoop.SetVolume(currentProgress);
  onSwipeProgress(currentProgress);
  return true;
}

void UISwipeProgressController::OnEndDrag(const engine::PointerEvent&) {
  AudioPlayer::uiLandingProgressLoop.Stop();
  if (currentProgress < 1) return onSwipeProgressCanceled();
  AudioPlayer::uiLandingProgressComplete.Play();
  Haptics::Vibrate(HapticsPattern::SuccessNotification);
  onSwipeProgressComplete();
}

}  // namespace VexaUI
