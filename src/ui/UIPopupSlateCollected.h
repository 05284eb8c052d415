#pragma once
#include "hub/RedcoinCollectedSlateIds.h"
#include "kit/Platform.h"

namespace VexaUI {

/// Shows the piece of a slate that she has just found. Play waits until the player closes it.
class UIPopupSlateCollected {
 public:
  static void OpenScreen(RedcoinCollectedSlateIds slateId, const Callback<void()>& onClose) {
    UNBUILT();
    onClose();
  }
};

}  // namespace VexaUI
