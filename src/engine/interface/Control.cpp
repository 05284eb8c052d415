#include "engine/interface/Control.h"

#include "engine/interface/Canvas.h"

namespace engine {

void Control::Describe(Fields& fields) {
  fields("interactable", interactable)("onPressed", onPressed)("onReleased", onReleased);
}

bool Control::IsInteractable() const { return interactable && CanvasGroup::IsInteractable(object()); }

bool Control::OnDown(const PointerEvent&) {
  isHeld = IsInteractable();
  if (isHeld) onPressed();
  return true;
}

void Control::OnUp(const PointerEvent&) {
  if (std::exchange(isHeld, false)) onReleased();
}

void Button::Describe(Fields& fields) {
  Control::Describe(fields);
  fields("onClick", onClick);
}

bool Button::OnClick(const PointerEvent&) {
  if (IsInteractable()) onClick();
  return true;
}

}  // namespace engine
