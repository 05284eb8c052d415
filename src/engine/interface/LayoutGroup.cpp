#include "engine/interface/LayoutGroup.h"

namespace engine {

void LayoutGroup::Describe(Fields& fields) {
  MEMBERS(fields, isVertical, isReversed, padding, spacing);
  MEMBERS(fields, childAlign);
}

std::vector<Element*> LayoutGroup::Elements() const {
  std::vector<Element*> elements;
  for (const Object* child : object().Children())
    if (auto* element = child->IsActive() ? child->Get<Element>() : nullptr; element && element->IsEnabled())
      elements.push_back(element);
  return elements;
}

float LayoutGroup::ContentAlong(int axis) const {
  float content = 0;
  bool isAlong = axis == (isVertical ? 1 : 0);
  std::vector<Element*> elements = Elements();
  for (const Element* element : elements) {
    float wanted = element->WantedAlong(axis);
    content = isAlong ? content + wanted : std::max(content, wanted);
  }
  if (isAlong && !elements.empty()) content += spacing * static_cast<float>(elements.size() - 1);
  return content + (axis == 0 ? padding.left + padding.right : padding.bottom + padding.top);
}

void LayoutGroup::SetCells() {
  const auto* own = object().Get<Element>();
  if (!own) return;
  int along = isVertical ? 1 : 0, across = 1 - along;
  Vector2 start(padding.left, padding.bottom);
  Vector2 room = own->Size() - start - Vector2(padding.right, padding.top);
  std::vector<Element*> elements = Elements();
  if (elements.empty()) return;

  float left = room[along] - spacing * static_cast<float>(elements.size() - 1);
  int stretching = 0;
  for (const Element* element : elements)
    element->Stretches(along) ? ++stretching : left -= element->WantedAlong(along);
  float at = stretching > 0 ? 0 : std::floor(left * Share(childAlign)[along]);
  if (isVertical != isReversed) std::reverse(elements.begin(), elements.end());  // the first of a column is on top
  for (Element* element : elements) {
    Vector2 size;
    // What is left is shared in whole units.
    size[along] = element->Stretches(along) ? std::round(std::max(left, 0.0f) / static_cast<float>(stretching))
                                            : element->WantedAlong(along);
    if (element->Stretches(along)) left -= size[along], --stretching;
    size[across] = element->Stretches(across) ? room[across] : element->WantedAlong(across);
    Vector2 corner;
    corner[along] = at;
    corner[across] = std::floor((room[across] - size[across]) * Share(childAlign)[across]);
    at += size[along] + spacing;
    element->hasCell = true;
    element->cell = {start + corner, size};
  }
}

void LayoutGroup::Arrange() {
  SetCells();
  for (Element* element : Elements()) element->Place();
}

void LayoutGroup::OnDisabled() {
  for (const Object* child : object().Children())
    if (auto* element = child->Get<Element>()) element->hasCell = false;
}

}  // namespace engine
