#pragma once
#include "kit/Platform.h"

namespace VexaUI {

/// The dark borders of a scene that plays by itself.
class UICutsceneBorders {
 public:
  static void ShowBorders(bool doShow, float duration, float delay = 0) { UNBUILT(); }
};

}  // namespace VexaUI
