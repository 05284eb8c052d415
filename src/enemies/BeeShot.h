#pragma once
#include "collision/GenericSprite.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/StateMachine.h"

/// The drop that a bee lets fall: it charges below the bee, falls to the ground and bursts. It hurts only while it
/// falls.
class BeeShot : public PoolMessageReceiver {
 public:
  struct States;

  struct Settings {              // by the bee
    bool bakeCollisions = true;  // the landing height is found once, when the fall begins
    Collision::CollideAgainst collideAgainst = Collision::CollideAgainst::TilesAndSprites;
    NotifyWhenMovedOptions notifyWhenMovedOption = NotifyWhenMovedOptions::MainCharacterOnly;
  };
  /// Returns null without a pool.
  static BeeShot* Spawn(Object& attachTo, const Settings& settings);

  void Describe(Fields& fields) override { MEMBERS(fields, fallVelocity); }
  void Disappear();  // its bee takes it back

 protected:
  void OnCreate() override;
  void OnLateStep() override;

 private:
  bool Fall(float distance);
  void FindLandingHeight();
  Box MakeCollisionBounds() const { return {object().Position(), {0.2f, 0.4f, Sprite::boundsDepth}}; }

  Curve fallVelocity;  // a factor, over shares of 0.7 s

  Ref<SpriteAnimator> animator;
  Ref<GenericSprite> sprite;
  Ref<Object> attachedTo;
  Settings settings;
  float landingHeight = 0;
  Hidden<States> states;
};
