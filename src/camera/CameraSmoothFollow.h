#pragma once
#include "engine/scene/Scene.h"

/// Trails an object inside fixed bounds: at once sideways, gently in height.
class CameraSmoothFollow : public engine::Component {
 public:
  void Describe(engine::Fields& fields) override {
    fields("TargetPositionOffset", TargetPositionOffset)("FollowSpeed", FollowSpeed)("target", target);
    fields("boundsMin", boundsMin)("boundsMax", boundsMax);
  }

 protected:
  void OnLateStep() override;

 private:
  engine::Ref<engine::Object> target;
  engine::Vector3 TargetPositionOffset{};
  float FollowSpeed = 1;
  engine::Vector3 boundsMin{-25, -0.5f, 0}, boundsMax{25, 5, 0};
};
