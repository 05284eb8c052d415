#include "engine/interface/Element.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/interface/LayoutGroup.h"
#include "engine/text/Text.h"

namespace engine {

void Insets::Describe(Fields& fields) { MEMBERS(fields, left, right, top, bottom); }

Insets Mix(const Insets& a, const Insets& b, float share) {
  auto mix = [=](float from, float to) { return from + (to - from) * share; };
  return {mix(a.left, b.left), mix(a.right, b.right), mix(a.top, b.top), mix(a.bottom, b.bottom)};
}

void Element::Describe(Fields& fields) {
  MEMBERS(fields, anchor, fills, anchorMin, anchorMax, pivot);
  MEMBERS(fields, anchoredPosition, sizeDelta, widest, fits, isHit);
}

void Element::OnCreate() {
  if (anchor != none) anchorMin = anchorMax = pivot = Share(anchor);
  auto stretch = [&](int axis) { anchorMin[axis] = 0, anchorMax[axis] = 1; };
  if (fills == Axes::Width || fills == Axes::Both) stretch(0);
  if (fills == Axes::Height || fills == Axes::Both) stretch(1);
  anchor = none;
  fills = Axes::None;
}

void Element::OnEnabled() {
  const Object* above = object().Parent();
  LayoutGroup* group = above ? above->Get<LayoutGroup>() : nullptr;
  group ? group->Arrange() : Place();
}

void Element::OnMoved() {
  above = nullptr;
  whole = nullptr;
  hasCell = false;
}

Element* Element::Above() const {
  if (Element* known = above) return known;
  const Object* parent = object().Parent();
  above = parent ? parent->Get<Element>() : nullptr;
  return above;
}

Canvas* Element::OutermostCanvas() const {
  if (!whole) whole = Canvas::Of(object());
  return whole;
}

Rect Element::AnchorArea() const {
  const Element* above = Above();
  Rect area = above ? above->Area() : Rect();
  return hasCell ? Rect{area.min + cell.min, cell.size} : area;
}

float Element::ContentAlong(int axis) const {
  if (auto* group = object().Get<LayoutGroup>()) return group->ContentAlong(axis);
  if (auto* text = object().Get<Text>()) return std::ceil(text->Measure(axis == 0 ? 0 : SizeAlong(0))[axis]);
  if (auto* image = object().Get<Image>()) return image->PictureSize()[axis];
  return sizeDelta[axis];
}

float Element::WantedAlong(int axis) const {
  bool isFitted = fits == Axes::Both || fits == (axis == 0 ? Axes::Width : Axes::Height);
  return isFitted ? ContentAlong(axis) : sizeDelta[axis];
}

float Element::SizeAlong(int axis) const {
  const Element* above = Above();
  if (!above)
    if (auto* canvas = object().Get<Canvas>(); canvas && canvas->space != Canvas::Space::World)
      return canvas->ViewSize()[axis];
  if (!Stretches(axis)) return WantedAlong(axis);
  float around = hasCell ? cell.size[axis] : above ? above->SizeAlong(axis) : 0;
  float size = std::round(anchorMax[axis] * around) - std::round(anchorMin[axis] * around) + sizeDelta[axis];
  return axis == 0 && widest > 0 ? std::min(size, widest) : size;
}

Vector2 Element::Size() const { return {SizeAlong(0), SizeAlong(1)}; }

void Element::SetWidth(float width) { sizeDelta.x += width - SizeAlong(0); }
void Element::SetHeight(float height) { sizeDelta.y += height - SizeAlong(1); }

Rect Element::Area() const {
  Vector2 size = Size();
  return {-pivot * size, size};
}

Vector2 Element::FromWorld(Vector3 place) const { return Flat(object().ToLocal(place)) / unitsPerPixel; }

Vector2 Element::FromPixels(Vector2 pixels) const {
  const Canvas* canvas = OutermostCanvas();
  return canvas ? FromWorld(canvas->ToWorld(pixels)) : Vector2();
}

bool Element::IsAt(Vector2 pixels) const { return Area().Contains(FromPixels(pixels)); }

float Element::ScreenPixels() const {
  const Canvas* canvas = OutermostCanvas();
  return canvas ? canvas->ScreenPixels() : 1;
}

// A place that comes from anchors and sizes alone is rounded to whole units, so that pixels stay on their grid. A
// position that moves smoothly stays as it is.
void Element::Place() {
  if (!Above()) return;  // a canvas stands where it is authored
  Rect room = AnchorArea();
  Vector2 size = Size(), corner;
  for (int axis = 0; axis < 2; ++axis) {
    float low = std::round(anchorMin[axis] * room.size[axis]), high = std::round(anchorMax[axis] * room.size[axis]);
    bool fillsCell = hasCell && !Stretches(axis);
    corner[axis] = fillsCell ? 0 : std::floor(Lerp(low, high, pivot[axis]) - pivot[axis] * size[axis] + 0.5f);
  }
  Vector2 turned = pivot;  // a mirrored one turns about its middle
  for (int axis = 0; axis < 2; ++axis)
    if (object().LocalScale()[axis] < 0) turned[axis] = 1 - pivot[axis];
  Vector2 rest = room.min + corner + turned * size;
  Vector3 now = object().LocalPosition();
  if (isPlaced && Flat(now) != placed) anchoredPosition = Flat(now) / unitsPerPixel - rest;
  placed = (rest + anchoredPosition) * unitsPerPixel;
  isPlaced = true;
  object().SetLocalPosition({placed, now.z});
}

}  // namespace engine
