#pragma once
#include "kit/Platform.h"
#include "kit/SceneMemory.h"

/// The lamps around the exit of a challenge floor: green when it was won, red when it was lost.
class ChallengeFloorExitLights : public Component, public OnlyOne<ChallengeFloorExitLights> {
 public:
  void ChallengeEnded(bool success) { UNBUILT(); }
};
