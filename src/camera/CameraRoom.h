#pragma once
#include "collision/ZoneBehaviour.h"

/// For a hall as wide as the screen: while she is in the zone, the view stands still in its middle.
class CameraRoom : public ZoneBehaviour {
 protected:
  void OnEntered(Side) override {}
  void OnLateStep() override;

 private:
  float share = 0;  // of the way there
};
