#pragma once
#include "pickups/ZoneBehaviour.h"

/// A stage ends: a portal takes her in, and the stage begins again.
class StageEnd : public ZoneBehaviour {
 protected:
  void OnEntered(Side) override;

 private:
  static void BeginAgain();
};
