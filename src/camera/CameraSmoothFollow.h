#pragma once
#include "kit/Platform.h"

/// Trails an object inside fixed bounds: at once sideways, gently in height.
class CameraSmoothFollow : public Component {
 public:
  void Describe(Fields& fields) override {
    MEMBERS(fields, TargetPositionOffset, FollowSpeed, target);
    MEMBERS(fields, boundsMin, boundsMax);
  }

 protected:
  void OnLateStep() override;

 private:
  Ref<Object> target;
  Vector3 TargetPositionOffset{};
  float FollowSpeed = 1;
  Vector3 boundsMin{-25, -0.5f, 0}, boundsMax{25, 5, 0};
};
