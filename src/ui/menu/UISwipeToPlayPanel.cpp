#include "ui/menu/UISwipeToPlayPanel.h"

#include "engine/time/Time.h"

namespace VexaUI {

void UISwipeToPlayPanel::Describe(Fields& fields) {
  MEMBERS(fields, fillImageL, fillImageR, labelMaskL, labelMaskR, hand, onProgress);
  fields.Operation("SetProgress", &UISwipeToPlayPanel::SetProgress);
  fields.Operation("RevertProgress", &UISwipeToPlayPanel::RevertProgress);
  fields.Operation("ShowHand", &UISwipeToPlayPanel::ShowHand);
}

void UISwipeToPlayPanel::SetProgress(float progress) {
  isReverting = false;
  currentProgress = progress;
  fillImageL->fill = fillImageR->fill = progress / 2;
  float hidden = labelMaskL->object().Require<engine::Element>().Size().x * (1 - progress / 2);
  labelMaskL->insets = {.right = hidden};
  labelMaskR->insets = {.left = hidden};
  onProgress(progress);
}

/// A narrow window that goes from one end of the words to the other.
void UISwipeToPlayPanel::Gleam(float share) {
  constexpr float window = 18;
  float width = labelMaskL->object().Require<engine::Element>().Size().x;
  float left = share * (width + window) - window;
  labelMaskL->insets = {.left = std::max(left, 0.0f), .right = std::max(width - left - window, 0.0f)};
  labelMaskR->insets = {.left = width};
}

void UISwipeToPlayPanel::OnStep() {
  constexpr float revertTime = 0.25f, gleamTime = 1, round = 2, patience = 5;
  float passed = engine::Time::Delta();
  if (isReverting) {
    SetProgress(std::max(currentProgress - passed / revertTime, 0.0f));
    isReverting = currentProgress > 0;
  }
  time = currentProgress > 0 ? 0 : time + passed;
  if (currentProgress == 0) Gleam(Clamp01(std::fmod(time, round) / gleamTime));
  hand->SetActive(currentProgress == 0 && (time > patience || hand->IsActive()));
}

}  // namespace VexaUI
