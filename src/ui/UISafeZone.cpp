#include "ui/UISafeZone.h"

#include "engine/interface/Element.h"

namespace VexaUI {

void UISafeZone::OnStep() {
  if (engine::Screen::Width() != lastWidth || engine::Screen::Turn() != lastOrientation) Apply();
}

void UISafeZone::Apply() {
  lastWidth = engine::Screen::Width();
  lastOrientation = engine::Screen::Turn();
  Vector2 screen(engine::Screen::Width(), engine::Screen::Height());
  auto& element = object().Require<engine::Element>();
  element.anchorMin = engine::Screen::SafeArea().min / screen;
  element.anchorMax = engine::Screen::SafeArea().Max() / screen;
}

}  // namespace VexaUI
