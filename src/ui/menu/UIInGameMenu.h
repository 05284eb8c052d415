#pragma once
#include "ui/pages/UIScreen.h"

namespace VexaUI {

/// What the gear opens: medals, settings, the stage anew, and the way home.
class UIInGameMenu : public UIScreen {
 public:
  static UIInGameMenu* Instance();

  void Describe(Fields& fields) override;

 private:
  void OnConfirmReplayButtonPressed();
  void OnConfirmHomeButtonPressed();
};

}  // namespace VexaUI
