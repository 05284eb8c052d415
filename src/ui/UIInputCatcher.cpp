#include "ui/UIInputCatcher.h"

#include "kit/Logging.h"
#include "ui/UICutsceneBorders.h"

void UIInputCatcher::OnEnter(const engine::PointerEvent&) {
  isInputOverCatcher = true;
  if (!VexaUI::UICutsceneBorders::isVisible) Logging::Log("UIInputCatcher::OnPointerEnter()");
}

void UIInputCatcher::OnExit(const engine::PointerEvent&) {
  if (VexaUI::UICutsceneBorders::isVisible) return;
  isInputOverCatcher = false;
  Logging::Log("UIInputCatcher::OnPointerExit()");
}
