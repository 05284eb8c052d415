#pragma once
#include "kit/Platform.h"

namespace VexaUI {

enum class UIGearButtonState { None, Hidden, Gear, Close, Back, Skip, Highlight };

/// The button in the corner that opens the menu. It is away while somebody has taken it (`TakenScreen`) and closes what
/// is open, so only `Skip` and `Highlight` are asked of it.
class UIGearButton {
 public:
  static void SetButtonState(UIGearButtonState newState, bool isInstant = false) { UNBUILT(); }
};

}  // namespace VexaUI
