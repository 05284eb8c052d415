#include "engine/interface/Toggle.h"

namespace engine {

void ToggleGroup::Describe(Fields& fields) { MEMBERS(fields, allowsNone); }

void Toggle::Describe(Fields& fields) {
  Control::Describe(fields);
  MEMBERS(fields, isOn, on, mark, onChanged);
}

void Toggle::Set(bool newIsOn, bool notify) {
  if (newIsOn == isOn) return;
  isOn = newIsOn;
  ShowState();
  auto* group = isOn ? object().GetAbove<ToggleGroup>() : nullptr;
  if (group)
    for (Toggle* other : group->object().AllBelow<Toggle>(Inactive::Include))
      if (other != this) other->Set(false, notify);
  if (notify) onChanged(isOn);
}

void Toggle::ShowState() {
  Tell("Is On?", isOn);
  if (mark) mark->SetActive(isOn);
}

bool Toggle::OnClick(const PointerEvent&) {
  const auto* group = object().GetAbove<ToggleGroup>();
  bool mustStay = isOn && group && !group->allowsNone;
  if (IsInteractable() && !mustStay) Set(!isOn);
  return true;
}

const ControlLook* Toggle::PresentLook() const {
  const ControlLook* look = Control::PresentLook();
  return look || !isOn ? look : &on;
}

}  // namespace engine
