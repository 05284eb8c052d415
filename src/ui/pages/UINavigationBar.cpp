#include "ui/pages/UINavigationBar.h"

namespace VexaUI {

void UINavigationBar::Describe(Fields& fields) {
  MEMBERS(fields, onNavigationButtonDown);
  fields.Operation("ShowTab", &UINavigationBar::ShowTab);
}

void UINavigationBar::OnCreate() {
  for (engine::Toggle* toggle : object().AllBelow<engine::Toggle>(Inactive::Include)) {
    toggles.emplace_back(toggle);
    toggle->onChanged.Add({this, &UINavigationBar::OnToggleIsOn});
  }
}

std::vector<engine::Toggle*> UINavigationBar::Counted() const {
  std::vector<engine::Toggle*> counted;
  for (const Ref<engine::Toggle>& toggle : toggles)
    if (toggle->interactable && toggle->object().IsSelfActive()) counted.push_back(toggle);
  return counted;
}

void UINavigationBar::SetToggleOn(int toggleId, bool isOn, bool sendNotifyEvent) {
  std::vector<engine::Toggle*> counted = Counted();
  if (toggleId >= 0 && toggleId < std::ssize(counted))
    counted[static_cast<size_t>(toggleId)]->Set(isOn, sendNotifyEvent);
}

void UINavigationBar::SetToggleActive(int toggleId, bool isActive) {
  toggles.at(static_cast<size_t>(toggleId))->object().SetActive(isActive);
}

void UINavigationBar::SetToggleInteractable(int toggleId, bool isInteractable) {
  toggles.at(static_cast<size_t>(toggleId))->interactable = isInteractable;
}

void UINavigationBar::OnToggleIsOn(bool isToggleOn) {
  std::vector<engine::Toggle*> counted = Counted();
  auto chosen = std::find_if(counted.begin(), counted.end(), [](engine::Toggle* toggle) { return toggle->IsOn(); });
  if (isToggleOn && chosen != counted.end()) onNavigationButtonDown(static_cast<int>(chosen - counted.begin()));
}

}  // namespace VexaUI
