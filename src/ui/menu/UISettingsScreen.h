#pragma once
#include "ui/menu/UIMenuPage.h"
#include "ui/pages/UIScreen.h"

namespace VexaUI {

/// One page of the menu on its own, for the title.
class UISettingsScreen : public UIScreen {
 private:
  void OnOpen() override {
    auto& page = *object().GetBelow<UIMenuPage>();
    UIMenuPage::Place(page.object().Require<engine::Element>());
    page.Init();
  }
};

}  // namespace VexaUI
