#pragma once
#include "ui/play/UIGearButton.h"

namespace VexaUI {

/// A page of the menu. Its template begins with `_prefabs/_ui/menuPage` and has one of these; the tab of a page without
/// one can't be pressed.
class UIMenuPage : public Component {
 public:
  /// Fills in its values, each time the menu opens.
  virtual void Init() = 0;

  /// Places the pages between the button of the games service and the tabs, even where there are none.
  static void Place(engine::Element& pages) {
    constexpr float tabs = 43;
    float above = UIGearButton::RoomAbove();
    pages.sizeDelta.y = -tabs - above;
    pages.anchoredPosition.y = (tabs - above) / 2;
  }
};

}  // namespace VexaUI
