#pragma once
#include "kit/Platform.h"

/// The fox that sleeps beside the first portal.
class FoxHubPortal : public Component {
 public:
  void EnterPortal() { UNBUILT(); }  // it wakes, and leaps in
};
