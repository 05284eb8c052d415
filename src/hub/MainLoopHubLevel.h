#pragma once
#include "stage/MainLoop.h"
#include "ui/pages/TakenScreen.h"

/// What only the hub has: the way by which she comes in, and which of its lifts lead on.
class MainLoop::HubLevel {
 public:
  HubLevel();         // once all portals stand
  void Initialise();  // she arrives, before the game clock runs
  void Update();

 private:
  VexaUI::TakenScreen screen;  // while she walks in by herself
};
