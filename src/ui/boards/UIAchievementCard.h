#pragma once
#include "engine/interface/Image.h"
#include "services/Achievement.h"
#include "ui/UILabel.h"

namespace VexaUI {

/// A trophy: its picture in an arch whose metal says how far she is, and how much is still missing.
class UIAchievementCard : public Component {
 public:
  void Init(const Achievements::Achievement& newAchievement);
  /// Shows it as it looked before its present tier.
  void ChangeGraphicsToTier(int tier);
  /// Shows her present value in place of its name.
  void ShowStatistic();
  void UpdateScrollObject(const Achievements::Achievement* item, int) { Init(*item); }

  static float GetProgressFillAmount(const Achievements::Achievement& achievement);

  void Describe(Fields& fields) override;

 private:
  void OnCardPressed();
  bool IsSecret() const { return achievement->Hidden && !achievement->Unlocked(); }

  Ref<engine::Image> niche, icon;
  Ref<UILabel> titleLabel;
  bool showsProgress = true;  // a bar, on the way to the next tier
  Ref<Object> progressBar;
  Ref<engine::Image> progressFill;
  Ref<engine::Text> progressLabel;  // tiers won, of three
  const Achievements::Achievement* achievement = nullptr;
};

}  // namespace VexaUI
