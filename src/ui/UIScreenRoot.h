#pragma once
#include "ui/UIInputCatcher.h"

namespace VexaUI {

/// The interface of a scene.
class UIScreenRoot {
 public:
  static bool IsPointerInsideUI() { return !UIInputCatcher::IsInputOverCatcher(); }
};

}  // namespace VexaUI
