#pragma once
#include "ui/menu/UIMenuPage.h"
#include "ui/pages/UIScreen.h"

namespace VexaUI {

/// A page of the menu by itself, as the title has the settings.
class UISettingsScreen : public UIScreen {
 private:
  void OnOpen() override {
    auto& page = *object().GetBelow<UIMenuPage>();
    UIMenuPage::Place(page.object().Require<engine::Element>());
    page.Init();
  }
};

}  // namespace VexaUI
