#pragma once
#include "ui/menu/UIMenuPage.h"
#include "ui/pages/TakenScreen.h"
#include "ui/pages/UINavigationBar.h"
#include "ui/pages/UIPageController.h"
#include "ui/pages/UIScreen.h"

namespace VexaUI {

/// The menu that the gear opens: boards, trophies, how she is steered, settings and medals, each on a page with its
/// tab.
class UIInGameMenu : public UIScreen {
 public:
  static UIInGameMenu* Instance();

  void Describe(Fields& fields) override;

 protected:
  void OnCreate() override;

 private:
  void OnOpen() override;
  void OnClose() override;
  void ChoosePages();
  void OnLanguageChanged() const;

  void OnReplayButtonPressed();
  void OnHomeButtonPressed();
  void OnConfirmReplayButtonPressed();
  void OnConfirmHomeButtonPressed();

  Ref<UIPageController> pageController;
  Ref<UINavigationBar> navigationBar;
  TakenScreen screen;
};

}  // namespace VexaUI
