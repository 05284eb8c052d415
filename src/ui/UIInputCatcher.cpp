#include "ui/UIInputCatcher.h"

#include "ui/pages/TakenScreen.h"

void UIInputCatcher::OnEnter(const engine::PointerEvent&) { isInputOverCatcher = true; }

void UIInputCatcher::OnExit(const engine::PointerEvent&) {
  if (!VexaUI::TakenScreen::Has(VexaUI::TakenScreen::Borders)) isInputOverCatcher = false;
}
