#pragma once
#include "engine/device/Screen.h"
#include "kit/Platform.h"

namespace VexaUI {

/// Keeps the element beside it inside the part of the screen that nothing covers.
class UISafeZone : public Component {
 protected:
  void OnFirstRun() override { Apply(); }
  void OnStep() override;

 private:
  void Apply();

  engine::Screen::Orientation lastOrientation{};
  int lastWidth = 0;
};

}  // namespace VexaUI
