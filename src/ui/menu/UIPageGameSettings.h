#pragma once
#include "engine/interface/Slider.h"
#include "engine/interface/Toggle.h"
#include "engine/text/Text.h"
#include "ui/menu/ControlsIllustration.h"
#include "ui/menu/UIMenuPage.h"

namespace VexaUI {

/// The page of the run: how it is going, how she is steered, and two ways out of the stage.
class UIPageGameSettings : public UIMenuPage {
 public:
  void Init() override;
  void Describe(Fields& fields) override;

 private:
  void ShowFigures() const;
  void OnSensitivitySliderValueChange(float value);
  void OnMirrorControlsToggleChange(bool isOn);
  void OnVibrationsToggleChange(bool isOn);
  void UpdateIllustration() const;

  std::vector<Ref<engine::Text>> figures;
  Ref<ControlsIllustration> controlsIllustration;
  Ref<engine::Slider> sensitivitySlider;
  Ref<engine::Toggle> mirrorControlsToggle, vibrationsToggle;
  Ref<engine::Button> replayButton, homeButton;
};

}  // namespace VexaUI
