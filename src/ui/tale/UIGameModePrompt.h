#pragma once
#include "engine/interface/Canvas.h"
#include "engine/tween/Tween.h"
#include "kit/Platform.h"
#include "kit/Side.h"

namespace VexaUI {

class UILabel;

/// A prompt that says whether she is heading into the story or to the endless floors. A zone between the two tells it.
class UIGameModePrompt : public Component {
 public:
  void Describe(Fields& fields) override;

  void OnHubTriggerEnter(Side side);
  void OnHubTriggerExit(Side) { Show(false); }
  void Show(bool doShow);

 protected:
  void OnCreate() override;

 private:
  Ref<UILabel> label;
  engine::Tween fade;
};

}  // namespace VexaUI
