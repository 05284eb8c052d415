#pragma once
#include "collision/GenericSprite.h"
#include "engine/sprites/SpriteAnimator.h"
#include "scenery/Glow.h"

/// A puff of a stove's flame. It flies through everything, and is gone when its clip ends.
class FireBlockFire : public PoolMessageReceiver {
 public:
  /// A speed of 1 is 6.9 units a second. Later ones lie over earlier ones by their order.
  static void Spawn(Vector3 position, Vector2 direction, float speed, int order,
                    NotifyWhenMovedOptions notifyWhenMovedOption);

  void Describe(Fields& fields) override { MEMBERS(fields, advanceVelocity, overlayAlpha); }

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  Curve advanceVelocity, overlayAlpha;  // factors, over the share of its clip

  Ref<SpriteAnimator> animator;
  Ref<GenericSprite> sprite;
  Glow glow;
  Vector3 velocity;
};
