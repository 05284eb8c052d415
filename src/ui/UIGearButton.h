#pragma once
#include "kit/Platform.h"

namespace VexaUI {

enum class UIGearButtonState { None, Hidden, Gear, Close, Back, Skip, Highlight };

/// The button in the corner that opens the menu.
class UIGearButton {
 public:
  static void SetButtonState(UIGearButtonState newState, bool isInstant = false) { UNBUILT(); }
};

}  // namespace VexaUI
