#pragma once
#include "kit/Platform.h"
#include "pickups/BasePickup.h"

/// A zone in which a stage ends: a portal takes her in, and the stage begins again.
class StageEnd : public Component {
 protected:
  void OnCreate() override;

 private:
  void TakeHerIn(BasePickup&, Side);
  static void BeginAgain();
};
