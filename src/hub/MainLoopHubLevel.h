#pragma once
#include "stage/MainLoop.h"

/// What only the hub has: the way by which she comes in, and which of its lifts lead on.
class MainLoop::HubLevel {
 public:
  HubLevel();         // once all portals stand
  void Initialise();  // she arrives, before the game clock runs
  void Update();

 private:
  bool isWalkingIn = false;
};
