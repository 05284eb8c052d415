#pragma once
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/sprites/SpriteRef.h"
#include "engine/text/Text.h"
#include "kit/Platform.h"

namespace VexaUI {

/// One counter over play: a figure, what it has just gained or lost, and the medal that it aims at. It fades in when
/// there is something to see.
class UIHudStat : public Component {
 public:
  void SetVisibility(bool visibility) { isAllowed = visibility; }  // false while the screen is taken

  /// Shows it until it is hidden.
  void ShowWithoutAutoHiding() { isStaying = true; }
  void ShowForDuration(float duration) { shownFor = std::max(shownFor, duration); }
  void StopStaying() { isStaying = false; }
  void Hide() { isStaying = false, shownFor = 0; }

  // With a jump: something has happened
  void SetValue(int newValue);
  void DisplayDifference(const std::string& text, bool isPositive);
  // Silently
  void ResetValue(int newValue);
  void ResetValue(const std::string& text) { valueText->Set(text); }

  /// Shows a medal: 1 to 3 beside a figure to reach, 4 beside her own best.
  void ShowMedal(int medalIndex, float duration);
  void HideMedal() { medalTime = 0; }

  void Describe(Fields& fields) override;

 protected:
  void OnStep() override;

 private:
  void Jump();
  void ShowMedalNow(int medalIndex);

  Ref<engine::Text> valueText, difference;
  Ref<engine::Image> medal;
  Ref<Object> bestTag;
  std::vector<engine::SpriteRef> medals;  // bronze, silver, gold
  bool showOnValueChange = true, showNegativeValueDifference = false, showPositiveValueDifference = false;

  int value = 0;
  bool isAllowed = true, isStaying = false;
  float shownFor = 0, differenceTime = 0, medalTime = 0;  // seconds left
};

}  // namespace VexaUI
