#include "ui/play/UIHudStat.h"

#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "ui/pages/UIUtils.h"

namespace VexaUI {

constexpr float fadeTime = 0.1f, holdTime = 3;

void UIHudStat::Describe(Fields& fields) {
  MEMBERS(fields, valueText, difference, medal, bestTag, medals);
  MEMBERS(fields, showOnValueChange, showNegativeValueDifference, showPositiveValueDifference);
}

void UIHudStat::SetValue(int newValue) {
  if (newValue == value) return;
  int change = newValue - value;
  if (change > 0 && showPositiveValueDifference) DisplayDifference("+" + UIUtils::GetNumberString(change), true);
  if (change < 0 && showNegativeValueDifference) DisplayDifference(UIUtils::GetNumberString(change), false);
  ResetValue(newValue);
  Jump();
}

void UIHudStat::ResetValue(int newValue) {
  value = newValue;
  ResetValue(UIUtils::GetNumberString(value));
}

void UIHudStat::DisplayDifference(const std::string& text, bool isPositive) {
  difference->Set(text);
  difference->color = isPositive ? TextColorGreen : TextColorRed;
  differenceTime = holdTime + fadeTime;
}

void UIHudStat::Jump() {
  constexpr float strength = 0.1f, time = 0.05f;
  if (!isAllowed) return;
  engine::Tweens::Punch(valueText->object(), strength, time);
  if (showOnValueChange && !isStaying) ShowForDuration(holdTime);
}

void UIHudStat::ShowMedal(int medalIndex, float duration) {
  ShowMedalNow(medalIndex);
  medalTime = medalIndex > 0 ? duration : 0;
}

void UIHudStat::ShowMedalNow(int medalIndex) {
  bool isMedal = medalIndex >= 1 && medalIndex <= std::ssize(medals);
  medal->object().SetActive(isMedal);
  bestTag->SetActive(medalIndex > 3);
  if (isMedal) {
    const engine::SpriteRef& picture = medals[static_cast<size_t>(medalIndex - 1)];
    medal->Show(picture.collection, picture.id);
  }
  valueText->color = medalIndex > 3 ? TextColorEnergy : isMedal ? UIUtils::GetTierColor(medalIndex) : Color::white;
}

void UIHudStat::OnStep() {
  float passed = engine::Time::Delta();
  if (!isAllowed) shownFor = 0;
  bool isShown = isAllowed && (isStaying || shownFor > 0);
  shownFor = std::max(shownFor - passed, 0.0f);
  auto& group = object().Require<engine::CanvasGroup>();
  group.alpha = engine::MoveTowards(group.alpha, isShown ? 1 : 0, passed / fadeTime);

  difference->object().SetActive(differenceTime > 0);
  difference->color.a = Clamp01(differenceTime / fadeTime);
  differenceTime = std::max(differenceTime - passed, 0.0f);
  if (medal->object().IsSelfActive() || bestTag->IsSelfActive())
    if ((medalTime -= passed) <= 0) ShowMedalNow(0);
}

}  // namespace VexaUI
