#pragma once
#include "collision/CollisionTypes.h"
#include "collision/GenericSprite.h"
#include "collision/PushingLiquidStream.h"
#include "kit/StateMachine.h"

class LiquidStreamBubblesNotPooled;

/// A pour of liquid: it falls from its place to the first floor below, and stays. When its source closes, its tail
/// falls too and the pour is gone. It comes from a pool, or is placed in a scene.
class FallingLiquidStream : public PushingLiquidStream {
 public:
  struct States;

  void Describe(Fields& fields) override;

  void SwitchToPouring();
  void SwitchToNotPouring();  // the source closes

  float PushForce() const override { return -0.7f; }
  float FindProximityVolume() const override;

  // Whoever spawns a pour may change these afterwards; the next spawn starts with the authored values again.
  void SetBodySpritesSolidSides(bool solidSides, bool solidTop, bool solidBottom);
  void SetBodySpriteNotifyWhenMovedOption(NotifyWhenMovedOptions option) { body->info.notifyWhenMovedOption = option; }
  struct Tuning {
    float fallSpeed = 1;         // factor
    float maxFallDistance = 40;  // units
    Collision::CollideAgainst collideAgainst = Collision::CollideAgainst::TilesAndSprites;
  } tuning;

  void OnSpawned() override;
  void OnDespawned() override;

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  void PlaceBubbles() const;
  float FindFloorHeight() const;
  void ShowSplashOnce() const;

  bool fadeInGradients = false;  // the shades come after the water

  struct Clips {
    engine::ClipRef body, foamEnd, foamSplash;
  } clips;
  Tuning startTuning;
  SpriteColliderInfo startInfo;
  Ref<GenericSprite> body;
  Ref<SpriteAnimator> foamSpriteTop, foamSpriteBottom;
  Ref<LiquidStreamBubblesNotPooled> bubbles;  // at its foot
  float spawnedTime = 0;
  Hidden<States> states;
};
