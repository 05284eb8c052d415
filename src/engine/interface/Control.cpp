#include "engine/interface/Control.h"

#include "engine/animation/Animator.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/text/Text.h"

namespace engine {

void ControlLook::Describe(Fields& fields) { MEMBERS(fields, picture, ink, sinks); }
void Navigation::Describe(Fields& fields) { MEMBERS(fields, up, down, left, right); }

void Control::Describe(Fields& fields) {
  MEMBERS(fields, interactable, face, pressed, off, navigation);
  MEMBERS(fields, onPressed, onReleased);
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

void Control::OnLateStep() { Show(PresentLook()); }

void Control::OnDisabled() {
  isHeld = false;
  Show(nullptr);
}

const ControlLook* Control::PresentLook() const { return !IsInteractable() ? &off : IsPressed() ? &pressed : nullptr; }

void Control::Tell(const char* parameter, bool value) const {
  if (auto* animator = object().Get<Animator>()) animator->Set(parameter, value);
}

void Control::Show(const ControlLook* look) {
  if (look == shown) return;
  Image* image = face ? face.Find() : object().Get<Image>();
  float rises = shown ? shown->sinks : 0;
  for (auto& [text, color] : std::exchange(restingInks, {}))
    if (text && text->color == shown->ink) text->color = color;
  if (SpriteRef resting = std::exchange(restingPicture, {})) image->Show(resting.collection, resting.id);

  if (look && look->picture && image) {
    restingPicture = {image->Collection(), image->Id()};
    image->Show(look->picture.collection, look->picture.id);
  }
  if (look && look->ink != Color::clear)
    for (Text* text : object().AllBelow<Text>(Inactive::Include)) {
      restingInks.emplace_back(text, text->color);
      text->color = look->ink;
    }
  if (look) rises -= look->sinks;
  for (const Object* child : object().Children())
    if (auto* element = rises != 0 ? child->Get<Element>() : nullptr) element->anchoredPosition.y += rises;
  Tell("Off", look == &off);
  Tell("Pressed", look == &pressed);
  shown = look;
}

void Button::Describe(Fields& fields) {
  Control::Describe(fields);
  MEMBERS(fields, onClick);
}

bool Button::OnClick(const PointerEvent&) {
  if (IsInteractable()) onClick();
  return true;
}

}  // namespace engine
