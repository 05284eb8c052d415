#include "ui/UIInputCatcher.h"

#include "kit/Logging.h"
#include "ui/pages/TakenScreen.h"

void UIInputCatcher::OnEnter(const engine::PointerEvent&) {
  isInputOverCatcher = true;
  if (!VexaUI::TakenScreen::Has(VexaUI::TakenScreen::Borders)) Logging::Log("UIInputCatcher::OnPointerEnter()");
}

void UIInputCatcher::OnExit(const engine::PointerEvent&) {
  if (VexaUI::TakenScreen::Has(VexaUI::TakenScreen::Borders)) return;
  isInputOverCatcher = false;
  Logging::Log("UIInputCatcher::OnPointerExit()");
}
