#pragma once
#include "engine/interface/Control.h"
#include "kit/Platform.h"

namespace VexaUI {

/// Control of pages by the arrow keys, which lead from control to control where there is no touch screen. The image
/// beside it frames the chosen one, which Space or Enter presses.
class UIKeyNavigation : public Component {
 protected:
  void OnStep() override;

 private:
  using Control = engine::Control;

  void Go(Vector2 direction);
  Control* Next(Vector2 direction) const;
  void Press() const;
  bool CanBeReached(const Control& control) const;
  Vector2 MiddleOf(const Control& control) const;  // in units of the screen, from its lower left corner

  Ref<Control> chosen;
};

}  // namespace VexaUI
