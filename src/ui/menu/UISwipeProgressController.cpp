#include "ui/menu/UISwipeProgressController.h"

#include "audio/AudioPlayer.h"
#include "engine/interface/Element.h"
#include "engine/time/Time.h"
#include "kit/Haptics.h"

namespace VexaUI {

void UISwipeProgressController::Describe(Fields& fields) {
  MEMBERS(fields, progressDistanceThreshold, shortestSwipe);
  MEMBERS(fields, onSwipeProgress, onSwipeProgressComplete, onSwipeProgressCanceled, onTapped);
}

bool UISwipeProgressController::OnBeginDrag(const engine::PointerEvent&) {
  if (isRunningOn) return false;
  currentDragDistance = currentProgress = 0;
  AudioPlayer::uiLandingProgressStart.Play();
  AudioPlayer::uiLandingProgressLoop.Play();
  Haptics::Vibrate(HapticsPattern::SoftImpact);
  return true;
}

bool UISwipeProgressController::OnDrag(const engine::PointerEvent& event) {
  if (isRunningOn) return false;
  float pixels = glm::distance(event.position, event.pressPosition);
  currentDragDistance = pixels / object().Require<engine::Element>().ScreenPixels();
  SetProgress(std::min(currentDragDistance / std::max(progressDistanceThreshold, 1.0f), 1.0f));
  return true;
}

void UISwipeProgressController::SetProgress(float newProgress) {
  currentProgress = newProgress;
  AudioPlayer::uiLandingProgressLoop.SetVolume(currentProgress);
  onSwipeProgress(currentProgress);
}

void UISwipeProgressController::OnEndDrag(const engine::PointerEvent&) {
  isRunningOn = currentDragDistance >= shortestSwipe;
  if (isRunningOn) return;
  AudioPlayer::uiLandingProgressLoop.Stop();
  onSwipeProgressCanceled();
}

void UISwipeProgressController::OnStep() {
  constexpr float wholeTime = 0.4f;
  if (!isRunningOn) return;
  SetProgress(std::min(currentProgress + engine::Time::Delta() / wholeTime, 1.0f));
  if (currentProgress < 1) return;
  isRunningOn = false;
  AudioPlayer::uiLandingProgressLoop.Stop();
  AudioPlayer::uiLandingProgressComplete.Play();
  Haptics::Vibrate(HapticsPattern::SuccessNotification);
  onSwipeProgressComplete();
}

}  // namespace VexaUI
