#include "engine/interface/Slider.h"

#include "engine/interface/Canvas.h"

namespace engine {

void Slider::Describe(Fields& fields) {
  Control::Describe(fields);
  MEMBERS(fields, minimum, maximum, isWhole, value);
  MEMBERS(fields, knob, level, onChanged);
}

void Slider::Set(float newValue, bool notify) {
  newValue = Clamp(isWhole ? std::round(newValue) : newValue, minimum, maximum);
  if (newValue == value) return;
  value = newValue;
  Place();
  if (notify) onChanged(value);
}

void Slider::Place() {
  float share = InverseLerp(minimum, maximum, value);
  if (knob) knob->anchorMin.x = knob->anchorMax.x = share;
  if (level) level->anchorMax.x = share;
}

void Slider::Follow(const PointerEvent& event) {
  const Element& track = knob ? knob->object().Parent()->Require<Element>() : object().Require<Element>();
  Rect area = track.Area();
  float place = track.FromPixels(event.position).x;
  if (IsInteractable()) Set(minimum + (maximum - minimum) * InverseLerp(area.min.x, area.Max().x, place));
}

bool Slider::OnClick(const PointerEvent& event) {
  Follow(event);
  return true;
}

bool Slider::OnBeginDrag(const PointerEvent& event) {
  Vector2 moved = glm::abs(event.position - event.pressPosition);
  return moved.x > moved.y;
}

bool Slider::OnDrag(const PointerEvent& event) {
  Follow(event);
  return true;
}

}  // namespace engine
