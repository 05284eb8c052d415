#pragma once
#include "ui/UILabel.h"
#include "ui/menu/UIMenuPage.h"
#include "ui/results/UIMedal.h"

namespace VexaUI {

/// The menu page that says how the present run is going, and what its medals ask for.
class UIPageMedalsInfo : public UIMenuPage {
 public:
  void Init() override;

  void Describe(Fields& fields) override { MEMBERS(fields, icons, names, scores, targets); }

 private:
  // One of each for a medal
  std::vector<Ref<engine::Image>> icons;
  std::vector<Ref<UILabel>> names;
  std::vector<Ref<UIScoreLabel>> scores;
  std::vector<Ref<UIMedalsTargets>> targets;
};

}  // namespace VexaUI
