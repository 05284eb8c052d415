#pragma once
#include "engine/maths/Curve.h"
#include "engine/sprites/Sprite.h"
#include "kit/Spawnable.h"

/// The dragonfly, once it has lost the heroine.
class DragonflyFlyOff : public PoolMessageReceiver {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, xVelocity, yVelocity); }

  static DragonflyFlyOff* Spawn(Vector3 position, bool flip);
  bool autoDespawn = false;  // else its owner puts it away

  void OnSpawned() override;

 protected:
  void OnCreate() override { sprite = object().GetBelow<engine::Sprite>(); }
  void OnStep() override;

 private:
  Curve xVelocity, yVelocity;  // sixths of a unit a second
  float startTime = 0;
  Ref<engine::Sprite> sprite;
};
