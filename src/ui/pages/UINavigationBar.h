#pragma once
#include "engine/interface/Toggle.h"
#include "kit/Platform.h"

namespace VexaUI {

/// A row of tabs, one for each page. Those that are off or can't be pressed have no page, and are not counted.
class UINavigationBar : public Component {
 public:
  Event<int> onNavigationButtonDown;

  void SetToggleOn(int toggleId, bool isOn, bool sendNotifyEvent);
  void ShowTab(int toggleId) { SetToggleOn(toggleId, true, false); }  // for pages, without an event
  // These count all tabs
  void SetToggleActive(int toggleId, bool isActive);
  void SetToggleInteractable(int toggleId, bool isInteractable);

  void Describe(Fields& fields) override;

 protected:
  void OnCreate() override;

 private:
  void OnToggleIsOn(bool isToggleOn);
  std::vector<engine::Toggle*> Counted() const;

  std::vector<Ref<engine::Toggle>> toggles;
};

}  // namespace VexaUI
