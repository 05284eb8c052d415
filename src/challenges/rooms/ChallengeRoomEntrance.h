#pragma once
#include "kit/Platform.h"

/// The sign above the door of a challenge room: whether it has been done.
class ChallengeRoomEntrance : public Component {
 public:
  void SetComplete() { UNBUILT(); }
  void CompleteOnTrigger() { UNBUILT(); }  // when she next passes
};
