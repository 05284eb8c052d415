#pragma once
#include "collision/Collision.h"
#include "collision/GenericSprite.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/StateMachine.h"

/// A log to stand on. It slides down its waterfall, slowly, or floats where it was placed. Under her it cracks and
/// falls, and it breaks on the ground.
class WaterfallLog : public GenericSprite, public INotifiedOnPlaceChunk {
 public:
  struct States;
  enum class Behaviours { Falling, Floating };

  static constexpr float maxFallDistance = 200, idleFallSpeed = 1.24f;  // units, units a second

  void Describe(Fields& fields) override;

  /// Spawns a log that slides, or returns null without a pool. It finds its floor once, or looks for it with each move.
  static WaterfallLog* Spawn(Vector3 position, bool cachedFloorCollision, NotifyWhenMovedOptions notifyWhenMovedOption,
                             Collision::CollideAgainst collideAgainst);

  bool OnPlaceSectionChunks(const SectionPlacement& section) override;
  void BeginAnew();

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnStep() override;

 private:
  void Initialize();
  float FindFloorHeight(float distance) const;
  bool Move(float up);

  Behaviours behaviour = Behaviours::Falling;
  Curve fallVelocity;  // units a second, below 0, over the seconds since she stepped on it
  bool cachedFloorCollision = true;
  Collision::CollideAgainst collideAgainst = Collision::CollideAgainst::Tiles;

  Ref<SpriteAnimator> sprite;
  Vector3 startPosition;
  float cachedFloorCollisionHeight = 0;
  Hidden<States> states;
};
