#pragma once
#include "collision/GenericSprite.h"
#include "collision/SpritePhysics.h"

/// A sprite with a body of its own: thrown pickups, rocks, shots. It can also follow a point, rise, or chase the
/// heroine.
class PhysicsSprite : public GenericSprite {
 public:
  enum class BounceSfx { Normal, SlatePiece, DiscShot };
  enum class States { Normal, FollowingPoint, FollowingPointSlowly, ConstantVelocity, Rising, FinishedRising };
  enum class ReachedFollowingPointOptions { Nothing, Rising };

  static std::vector<Ref<PhysicsSprite>> physicsSprites;

  void Describe(Fields& fields) override;

  SpritePhysics& Body() const { return *spritePhysics; }
  bool IsSquashed() const { return isSquashed; }
  bool IsRisingOrFinishedRising() const { return state == States::Rising || state == States::FinishedRising; }
  bool IsFollowingPointSlowly() const { return state == States::FollowingPointSlowly; }
  bool IsFollowingPointSlowlyOrNormal() const { return IsFollowingPointSlowly() || state == States::FollowingPoint; }

  void Freeze();
  void Defreeze();
  void StartFollowing(Vector3 followPoint, float force, bool followSlowly, ReachedFollowingPointOptions option);
  void SetFollowingPoint(Vector3 point);
  void StartConstantVelocity(Vector3 velocity, LiquidStreamBubbles* liquidStreamBubbles);
  void StartChasingMainCharacter();

  bool IsAutoJumpEnabled() const { return glm::dot(autojump, autojump) >= 1e-10f; }
  void SetAutojumpScale(Vector2 scale) { spritePhysics->autojump = autojump * scale; }

  // Forgotten at every spawn unless `clearActionsOnReset` is off; the first stays.
  using OnCollide = Callback<void(const SpritePhysics::CollisionInfo&)>;
  using OnEnteredFxTile =
      Callback<void(const TileCollision::TileColliderInfo&, Side enteredSide, Point iTile, engine::TileMap&)>;
  using OnLeftFxTile = Callback<void(TileCollision::TileFxNames, Side leftSide)>;
  void SetOnCollideMethod(OnCollide method) {
    ActiveOnly::Set(object(), onCollideMethod, method, "collide method already set");
  }
  void SetOnEnteredFxTileMethod(OnEnteredFxTile method) {
    ActiveOnly::Set(object(), onEnteredFxTileMethod, method, "entered fx tile method already set");
  }
  void SetOnLeftFxTileMethod(OnLeftFxTile method) {
    ActiveOnly::Set(object(), onLeftFxTileMethod, method, "left fx tile method already set");
  }

  Collision::CollideAgainst collideAgainst = Collision::CollideAgainst::Nothing;
  float gravityMultiplier2 = 1, maxVelocityMultiplier2 = 1;
  bool squashOnLand = false, clearActionsOnReset = false, isCollisionSoundEnabled = true;
  float timeStartedFollowingSlowly = 0;

  void OnSpriteRequestBoundsUpdate(Sprite& sprite, const Box& newBounds) override;
  virtual void OnFloorBumped();

  static void FloorBumped();

 protected:
  void OnCreate() override;
  void OnLateStep() override;
  void OnDestroyed() override;
  void Reset() override;

 private:
  static const ForgetScene forget;
  void TuneBody();
  void Steer();
  void SteerTowardsPoint();
  void Chase();
  void Rise();
  void OnSquashed();
  void OnCollided(const SpritePhysics::CollisionInfo& info);
  void PlayBounceSound() const;

  // Authored factors, 0 to 1
  Vector2 autojump;
  float gravity = 1, drag = 1, dragForceMax = 1, maxVelocity = 1, slopeReboundDamp = 1, noSlopeReboundDamp = 0.6f,
        reboundDampMultiplier = 1;
  Vector2 physicsBoundsIncrement;  // pixels
  BounceSfx bounceSfx = BounceSfx::Normal;

  std::unique_ptr<SpritePhysics> spritePhysics;
  bool isSquashed = false;
  States state = States::Normal;
  Vector3 followingPoint;
  float followingPointForce = -1, followingTimeOffset = 0;
  ReachedFollowingPointOptions reachedFollowingPointOption = ReachedFollowingPointOptions::Nothing;
  bool isChasingMainCharacter = false;
  float startedChasingMainCharacterTime = 0, lastRoseTime = -1, lastCollidedTime = -1;
  Collision::CollideAgainst startCollideAgainst = Collision::CollideAgainst::Nothing;
  float gravityMultiplier = 1, maxVelocityMultiplier = 1;
  Ref<LiquidStreamBubbles> constantVelocityLiquidStreamBubbles;
  OnCollide onCollideMethod;
  OnEnteredFxTile onEnteredFxTileMethod;
  OnLeftFxTile onLeftFxTileMethod;
};
