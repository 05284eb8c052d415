#pragma once
#include "kit/Platform.h"
#include "pickups/AwaitedZone.h"
#include "ui/pages/TakenScreen.h"

/// The door where the game of an exhibition ends: she walks out, and its last page comes.
class ExitDoor : public Component {
 public:
  void Disable();

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  void WalkOut();

  AwaitedZone trigger;
  std::optional<float> startedWalkingTime;
  bool hasFaded = false, hasLoadedLevel = false;
  VexaUI::TakenScreen screen;
};
