#pragma once
#include "kit/Haptics.h"
#include "kit/Platform.h"

namespace VexaUI {

/// Gives the control beside it its sounds and vibrations. It is part of the templates of all controls.
class UISelectableHandler : public Component {
 public:
  void Describe(Fields& fields) override;

 protected:
  void OnFirstRun() override;
  void OnEnabled() override;

 private:
  void OnPressed();
  void OnReleased();
  void OnSwitched(bool newValue);
  void OnMoved(float newValue);

  bool playSoundsFromAnimEvents = true;  // else a button only vibrates, because it has sounds of its own
  bool isNavigationSwitch = false;       // a tab: it is silent when another one is chosen
  float incrementValueTick = 0.25f;      // how far a slider moves between ticks
  HapticsPattern onPressedHapticsPattern = HapticsPattern::SoftImpact,
                 onValueChangedHapticsPattern = HapticsPattern::SoftImpact,
                 onReleasedHapticsPattern = HapticsPattern::LightImpact;
  float lastValueChanged = 0;
};

}  // namespace VexaUI
