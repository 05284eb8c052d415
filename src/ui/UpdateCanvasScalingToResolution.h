#pragma once
#include "kit/Platform.h"

/// Gives the canvas beside it a whole number of screen pixels for each unit, so that about 187 by 406 units fill a
/// phone.
class UpdateCanvasScalingToResolution : public Component {
 public:
  void UpdateCanvasSize();
  static float DeviceDiagonalSizeInInches();  // 0 when unknown

 protected:
  void OnCreate() override { UpdateCanvasSize(); }
};
