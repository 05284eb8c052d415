#pragma once
#include "engine/interface/Image.h"
#include "engine/tween/Tween.h"
#include "ui/pages/UIScreen.h"

/// The page of the slates: play stands still while it is open, and the stone in the corner closes it. The slates
/// themselves lie in the world.
class StorySlateScreen : public VexaUI::UIScreen {
 public:
  void Describe(Fields& fields) override;

  /// A sign at its lower edge. While a finger is anywhere on the screen, the interface clock runs three times as fast.
  void ShowFastForwardButton();
  void HideFastForwardButton();

 protected:
  void OnClose() override;

 private:
  void OnFastForwardButtonActivated();
  void OnFastForwardButtonDeactivated();

  Ref<Object> fastForwardCanvas;
  Ref<engine::Image> fastForwardIcon;  // shows that it is held
  engine::Tween pulse;
};
