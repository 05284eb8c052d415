#pragma once
#include "ui/pages/UIScreen.h"

namespace VexaUI {

/// What the gear opens: medals, settings, the stage anew, and the way home.
class UIInGameMenu : public UIScreen {
 public:
  static UIInGameMenu* Instance() { return UNBUILT(), nullptr; }
};

}  // namespace VexaUI
