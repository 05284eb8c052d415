#pragma once
#include "engine/interface/Control.h"
#include "engine/interface/Element.h"

namespace engine {

/// A control for a number, with a knob that follows the finger along the element in which it lies.
class Slider : public Control {
 public:
  float minimum = 0, maximum = 1;
  bool isWhole = false;  // whole numbers only
  Ref<Element> knob;     // stands at the value: its horizontal anchors are moved
  Ref<Element> level;    // reaches from the left end to it
  Event<float> onChanged;

  void Describe(Fields& fields) override;
  float Value() const { return value; }
  void Set(float newValue, bool notify = true);

  bool OnClick(const PointerEvent& event) override;
  bool OnBeginDrag(const PointerEvent& event) override;  // sideways only, so that lists can be dragged over it
  bool OnDrag(const PointerEvent& event) override;

 protected:
  void OnCreate() override { Place(); }

 private:
  void Follow(const PointerEvent& event);
  void Place();

  float value = 0;
};

}  // namespace engine
