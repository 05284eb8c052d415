#pragma once
#include "kit/Platform.h"

namespace VexaUI {

/// The dark borders of a scene that plays by itself. They are there while somebody has taken them: `TakenScreen`.
class UICutsceneBorders {
 public:
  static void ShowWhiteBorders(bool doShow, float duration, float delay = 0) { UNBUILT(); }
  /// A finger on the borders makes the scene play faster.
  static void AllowFastForward(bool isAllowed) { UNBUILT(); }
  static bool IsVisible() { return UNBUILT(), false; }
};

}  // namespace VexaUI
