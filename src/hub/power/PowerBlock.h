#pragma once
#include "kit/Platform.h"

/// Takes up the pearls of the last endless floors. Full, it opens the treasure room.
class PowerBlock : public Component {
 public:
  /// At the end of a run, which shows how it fills.
  void InitializeForEndOfRun(int pearlsCollected, int accumulatedPearls, int totalPearlsNeeded,
                             const Callback<void()>& sequenceEnd) {
    UNBUILT();
    sequenceEnd();
  }
  void StartEndOfRunSequence() { UNBUILT(); }
  void StartHubUnlockSequence() { UNBUILT(); }
  Vector3 FallingWallPosition() const { return UNBUILT(), object().Position(); }
};
