#pragma once
#include "ui/boards/UIAchievementCard.h"
#include "ui/menu/UIMenuPage.h"
#include "ui/results/UIScoreLabel.h"

namespace VexaUI {

/// The menu page with the trophy that is nearest, the one won last, and a button for all.
class UIPageAchievementsInfo : public UIMenuPage {
 public:
  void Init() override;

  void Describe(Fields& fields) override;

 private:
  void OnViewAllButtonPressed();
  const Achievements::Achievement* ChooseNext() const;

  // Each with its heading
  Ref<UIAchievementCard> nextAchievementCard, previousAchievementCard;
  Ref<Object> complete;  // says that nothing is left to win
  Ref<UIScoreLabel> progressLabel;
  const Achievements::Achievement* nextAchievement = nullptr;  // stays until it is won
};

}  // namespace VexaUI
