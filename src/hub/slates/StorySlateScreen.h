#pragma once
#include "engine/interface/Image.h"
#include "engine/tween/Tween.h"
#include "ui/pages/UIScreen.h"

/// The page of the slates: play stands still while it is open, and the stone in the corner closes it. The slates
/// themselves lie in the world.
class StorySlateScreen : public VexaUI::UIScreen {
 public:
  void Describe(Fields& fields) override;

  /// Shows a sign at its lower edge. From now on the interface clock runs three times as fast while a finger is on the
  /// screen.
  void ShowFastForwardButton() { fastForwardCanvas->SetActive(true); }
  void HideFastForwardButton() { fastForwardCanvas->SetActive(false); }

 protected:
  void OnStep() override;
  void OnClose() override;

 private:
  void OnFastForwardButtonActivated();
  void OnFastForwardButtonDeactivated();

  Ref<Object> fastForwardCanvas;
  Ref<engine::Image> fastForwardIcon;  // bright over the faint sign
  bool isFast = false;
  engine::Tween pulse;
};
