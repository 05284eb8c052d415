#pragma once
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "kit/ChallengeTypes.h"
#include "kit/Platform.h"
#include "ui/UILabel.h"

namespace VexaUI {

/// The rule that the blocks have shown, in words. It opens from a stub, and is gone again after some seconds.
class UIObjectiveNotification : public Component {
 public:
  static void Show(const ChallengeFloorChallenges::ChallengeCombo& combo);

  void Describe(Fields& fields) override { MEMBERS(fields, background, label); }

 protected:
  void OnStep() override;

 private:
  void Show(const std::string& term);

  Ref<engine::Image> background;
  Ref<UILabel> label;
  float passed = 0;
};

}  // namespace VexaUI
