#pragma once
#include "collision/ZoneBehaviour.h"

/// The zone is a room: while she is in it, the view keeps to it.
class CameraRoom : public ZoneBehaviour {
 protected:
  void OnEntered(Side) override {}
  void OnStep() override;

 private:
  bool isKeeping = false;
};
