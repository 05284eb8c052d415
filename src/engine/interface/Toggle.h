#pragma once
#include "engine/interface/Control.h"

namespace engine {

/// Keeps one of the toggles below it on.
class ToggleGroup : public Component {
 public:
  bool allowsNone = false;
  void Describe(Fields& fields) override;
};

/// A switch that is on or off. An animator beside it gets the parameter "Is On?".
class Toggle : public Control {
 public:
  ControlLook on;
  Ref<Object> mark;  // is there exactly while it is on: a tick, or the page of a tab
  Event<bool> onChanged;

  void Describe(Fields& fields) override;
  bool IsOn() const { return isOn; }
  /// In a group, the other toggles go off. Listeners only hear of changes.
  void Set(bool newIsOn, bool notify = true);
  bool OnClick(const PointerEvent&) override;

 protected:
  void OnEnabled() override { ShowState(); }
  const ControlLook* PresentLook() const override;

 private:
  void ShowState();

  bool isOn = false;
};

}  // namespace engine
