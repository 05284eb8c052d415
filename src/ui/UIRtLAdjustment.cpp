#include "ui/UIRtLAdjustment.h"

#include "engine/interface/Element.h"
#include "engine/interface/LayoutGroup.h"
#include "engine/localisation/Localisation.h"
#include "engine/text/Text.h"

namespace VexaUI {

static engine::Anchor Mirrored(engine::Anchor anchor) {
  int index = static_cast<int>(anchor);
  return static_cast<engine::Anchor>(index + 2 - 2 * (index % 3));
}

void UIRtLAdjustment::Describe(Fields& fields) { MEMBERS(fields, alsoFlipTextAlignment, keepsSide); }

void UIRtLAdjustment::OnCreate() {
  engine::Localisation::onChanged.Add({this, &UIRtLAdjustment::SetRtLScale});
  SetRtLScale();
}

/// A text is mirrored only to undo the mirroring above it.
bool UIRtLAdjustment::IsTurned() const {
  if (!engine::Localisation::IsRightToLeft()) return false;
  const Object* above = object().Parent();
  return !object().Get<engine::Text>() || (above && above->Scale().x < 0);
}

void UIRtLAdjustment::SetRtLScale() {
  bool isTurned = IsTurned();
  if (std::exchange(wasTurned, isTurned) == isTurned) return;
  Vector3 scale = object().LocalScale();
  scale.x = std::abs(scale.x) * (isTurned ? -1.0f : 1.0f);
  object().SetLocalScale(scale);
  if (auto* text = alsoFlipTextAlignment ? object().Get<engine::Text>() : nullptr) text->align = Mirrored(text->align);
  if (auto* element = keepsSide ? object().Get<engine::Element>() : nullptr) element->anchoredPosition.x *= -1;
  if (auto* group = object().Get<engine::LayoutGroup>(); group && !group->isVertical) {
    group->isReversed = !group->isReversed;
    group->childAlign = Mirrored(group->childAlign);
  }
}

}  // namespace VexaUI
