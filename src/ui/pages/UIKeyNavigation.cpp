#include "ui/pages/UIKeyNavigation.h"

#include "engine/input/Input.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/interface/Slider.h"
#include "ui/pages/UIScreen.h"

namespace VexaUI {

using engine::Canvas, engine::Element, engine::Key, engine::Slider, engine::Input::KeyWentDown;

void UIKeyNavigation::OnStep() {
  constexpr Vector2 margin(6);
  bool isByKeys = UIScreen::IsAnyOpen() && !engine::Input::HasTouch() && !engine::Input::IsKeyboardWanted() &&
                  engine::Input::Touches().empty();
  if (!isByKeys)
    chosen = nullptr;
  else
    for (auto [key, direction] :
         {std::pair(Key::Up, Vector2(0, 1)), {Key::Down, {0, -1}}, {Key::Left, {-1, 0}}, {Key::Right, {1, 0}}})
      if (KeyWentDown(key)) Go(direction);
  if (chosen && !CanBeReached(*chosen)) chosen = nullptr;
  if (chosen && (KeyWentDown(Key::Space) || KeyWentDown(Key::Enter))) Press();

  object().Require<engine::Image>().visible = chosen;
  if (!chosen) return;
  auto& frame = object().Require<Element>();
  frame.anchoredPosition = MiddleOf(*chosen);
  frame.sizeDelta = chosen->object().Require<Element>().Size() + margin;
}

void UIKeyNavigation::Go(Vector2 direction) {
  auto* slider = dynamic_cast<Slider*>(chosen.Find());
  if (!slider || direction.x == 0) {
    if (Control* next = Next(direction)) chosen = next;
    return;
  }
  float range = slider->maximum - slider->minimum, side = slider->object().Scale().x < 0 ? -direction.x : direction.x;
  slider->Set(slider->Value() + side * (slider->isWhole ? 1 : range / 10));
}

/// The next control in a direction: the authored one, or else the nearest.
UIKeyNavigation::Control* UIKeyNavigation::Next(Vector2 direction) const {
  constexpr float aside = 2;  // distance to the side counts this many times
  if (chosen) {
    const engine::Navigation& authored = chosen->navigation;
    const Ref<Control>& next = direction.y > 0   ? authored.up
                               : direction.y < 0 ? authored.down
                               : direction.x < 0 ? authored.left
                                                 : authored.right;
    if (next && CanBeReached(*next)) return next;
  }
  Control* nearest = nullptr;
  float shortest = std::numeric_limits<float>::max();
  for (Control* control : engine::Scenes::All<Control>()) {
    if (chosen == control || !CanBeReached(*control)) continue;
    Vector2 there = chosen ? MiddleOf(*control) - MiddleOf(*chosen) : direction;
    float along = glm::dot(there, direction), distance = along + aside * glm::length(there - along * direction);
    if (along <= 0 || distance >= shortest) continue;
    shortest = distance;
    nearest = control;
  }
  return nearest;
}

void UIKeyNavigation::Press() const {
  if (dynamic_cast<Slider*>(chosen.Find())) return;
  engine::PointerEvent event;
  Ref<Control> pressed = chosen;
  pressed->OnDown(event);
  if (pressed) pressed->OnUp(event);
  if (pressed) pressed->OnClick(event);
}

Vector2 UIKeyNavigation::MiddleOf(const Control& control) const {
  const auto& screen = Canvas::Of(object())->object().Require<Element>();
  Vector2 middle = control.object().Require<Element>().Area().Center() * engine::unitsPerPixel;
  return screen.FromWorld(control.object().ToWorld(Vector3(middle, 0))) - screen.Area().min;
}

/// Whether a finger in its middle would press it.
bool UIKeyNavigation::CanBeReached(const Control& control) const {
  if (!control.IsActiveAndEnabled() || !control.IsInteractable() || !control.object().Get<Element>()) return false;
  const Element* hit = Canvas::Hit(MiddleOf(control) * Canvas::Of(object())->ScreenPixels());
  for (const Object* above = hit ? &hit->object() : nullptr; above; above = above->Parent())
    if (above->Get<Control>()) return above->Get<Control>() == &control;
  return false;
}

}  // namespace VexaUI
