#pragma once
#include "engine/sprites/SpriteAnimator.h"
#include "kit/Spawnable.h"

/// A dot where the next pickup of a snake will be. Light runs along the dots.
class PickupSnakeTrailDot : public PoolMessageReceiver {
 public:
  /// `iPlace` counts along the snake. Returns null where the scene has no pools.
  static PickupSnakeTrailDot* Spawn(Vector3 position, int iPlace);

 protected:
  void OnCreate() override { animator = &object().Require<SpriteAnimator>(); }
  void OnLateStep() override;

 private:
  Ref<SpriteAnimator> animator;
  int iPlace = 0;
};
