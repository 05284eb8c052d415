#pragma once
#include "services/DravonManager.h"
#include "ui/pages/UIScreen.h"
#include "ui/play/UIGearButton.h"

namespace VexaUI {

/// A page that needs the whole height of the screen. While it is open, the games service's button is away.
class UITallScreen : public UIScreen {
 protected:
  void OnOpen() override {
    DravonManager::HideMenu();
    UIGearButton::UpdateButtonAnchor(false);
  }
  void OnClose() override {
    DravonManager::ShowMenu();
    UIGearButton::UpdateButtonAnchor(true);
  }
};

}  // namespace VexaUI
