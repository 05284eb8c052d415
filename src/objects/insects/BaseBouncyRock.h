#pragma once
#include <optional>

#include "collision/Collision.h"
#include "collision/PhysicsSprite.h"
#include "effects/FxSprite.h"
#include "kit/Pooling.h"
#include "kit/StateMachine.h"

/// Something thrown that then bounces along: as a loose body, by curves, or from point to point. It breaks when its
/// time is up, at the end of its path or after its last bounce. Its sprite says whom it hurts.
class BaseBouncyRock : public PoolMessageReceiver {
 public:
  struct States;
  enum class MovementTypes { Normal, Curve, FollowPath };

  struct Throw {
    Vector2 velocity;
    bool usesCurve = false;
    float lifeTime = -1;      // seconds; -1: no limit
    int badBounceCount = -1;  // it breaks at this many walls; -1: at none
  };
  /// Returns null without a pool. It collides with nothing until told to.
  static BaseBouncyRock* Spawn(Pooling::Prefab kind, Vector3 position, const Throw& how);
  /// Spawns a rock that hops along these places on the ground; the first is where it is thrown from.
  static BaseBouncyRock* Spawn(Pooling::Prefab kind, const std::vector<Vector2>& points);

  void Describe(Fields& fields) override;

  /// Takes effect as soon as it is below that height and clear of everything solid.
  void SetCollideAgainst(Collision::CollideAgainst against, float belowHeight);
  void Disappear();
  bool IsDisappearing() const;
  float FindProximityVolume() const;

  void OnSpawned() override;
  void OnDespawned() override;

 protected:
  struct Look {
    const char *idle, *disappear;  // clips
    FxSprite::Clips bounceDust;
  };
  virtual Look Looks() const = 0;
  virtual void PlayAudioBounce() const {}

  void OnCreate() override;
  void OnFirstRun() override;
  void OnStep() override;

 private:
  void ShootOut(Vector2 velocity);
  void StartColliding();
  void OnCollide(const SpritePhysics::CollisionInfo& info);
  void ShowDust(Vector3 place, float rotation) const;
  void Break(Vector3 direction);

  // How a `Curve` rock falls, over seconds: factors of the speed that it was thrown with
  Curve fallingOnCurveVelocityX, fallingOnCurveVelocityY;
  // Over the share of a hop: how far along it is, and its height
  Curve followPathCurveAdvanceSegment, followPathCurveBounceHeight;

  Ref<PhysicsSprite> body;  // null in one that follows a path
  Ref<Sprite> sprite;
  Ref<SpriteAnimator> animator;
  MovementTypes movementType = MovementTypes::Normal;
  Throw thrown;
  float spawnTime = 0;
  struct Pending {
    Collision::CollideAgainst against;
    float belowHeight;
  };
  std::optional<Pending> pending;
  std::optional<float> floor;  // at which one that falls by curves breaks
  Hidden<States> states;
};

/// A stone full of burrs.
class BouncyRock : public BaseBouncyRock {
 protected:
  Look Looks() const override { return {"idle", "disappear", FxSprite::Clips::BouncyRockBounceDust}; }
};
