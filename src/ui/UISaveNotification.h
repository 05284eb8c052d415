#pragma once
#include "kit/Platform.h"

namespace VexaUI {

/// A small banner that tells that progress was saved.
class UISaveNotification {
 public:
  static void Show(float delay, float timeToHold) { UNBUILT(); }
};

}  // namespace VexaUI
