#pragma once
#include "collision/ZoneBehaviour.h"

/// Makes its zone a room: while she is in it, the view keeps to it.
class CameraRoom : public ZoneBehaviour {
 protected:
  void OnEntered(Side) override { OnStep(); }  // for a life that begins here, before it is seen
  Arming ArmedFor() const override { return Arming::EachLife; }
  void OnStep() override;

 private:
  bool isKeeping = false;
};
