#pragma once
#include "kit/Platform.h"

/// A platform for trying things out: the child below it sways and pulses, and W, A, S and D move it by a screen.
class PlatformMovement : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, speed, amplitude, resizeSpeed, resizeFactor); }

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  Vector2 speed{1, 1}, amplitude{2, 1};
  Vector2 resizeSpeed{1, 1}, resizeFactor{1, 1};

  Ref<Object> moved;
  float phase = 0;
  Vector2 offset;
};
