#pragma once
#include "collision/Pushable.h"
#include "collision/Sprite.h"

class LiquidStreamBubbles;

/// The body of a loose object: falls, slides, rebounds, floats in streams, and is carried, pushed and squashed by
/// moving things. Its owner steps it once a frame and learns of contacts through callbacks.
class SpritePhysics : public Collision::Pushable {
 public:
  using TileColliderInfo = TileCollision::TileColliderInfo;
  using TileFxNames = TileCollision::TileFxNames;

  struct CollisionInfo {
    Side movingInDirection;
    bool collidedAgainstTile;
    Point iCollidedAgainstTile;
    bool collidedAgainstTileMap;
    TileColliderInfo collidedAgainstTileColliderInfo;
    Sprite* collidedAgainstSprite;
  };

  SpritePhysics(Object& object, const Box& bounds, bool canBeSquashed);

  // Called by the body; each may be left unset.
  std::function<void()> onSquashMethod;
  std::function<void(const CollisionInfo&)> onCollideMethod;
  std::function<void(bool isStandingOnPusher)> onPushMethod;
  std::function<void(const TileColliderInfo&, Side enteredSide, Point iTile, engine::TileMap&)> onEnteredFxTileMethod;
  std::function<void(TileFxNames, Side leftSide)> onLeftFxTileMethod;

  void Update();
  void ResetPhysics();  // before it is used again

  // Factors of the usual values.
  void SetGravity(float factor) { gravity = factor * 5; }
  void SetDrag(float factor) { drag = factor * 3.5f; }
  void SetDragForceMax(float factor) { dragForceMax = factor * 0.6f; }

  float maxVelocity, slopeReboundDamp, noSlopeReboundDamp;
  Vector2 autojump;  // taken on landing; its direction turns at walls
  Collision::CollideAgainst collideAgainst;
  bool enforceMinVelocity, canBePushedByLiquid, canStandOnSomething, disableVelocityIntegration,
      isTileFxSplashesEnabled;
  Vector3 velocity;

  bool IsStandingOnSomething() const { return isStandingOnSomething; }
  bool IsFrozen() const { return isFrozen; }
  void Freeze();
  void Defreeze();
  void AddForce(Vector3 force) { velocity += force; }
  void MoveAtConstantVelocity(Vector3 newVelocity);  // until it collides

  struct Floor {
    bool isTile = false;
    Point iTile = Point::none;
    engine::TileMap* tileMap = nullptr;
    Sprite* sprite = nullptr;
  };
  bool IsTouchingFloor(Floor* floor = nullptr) const;
  /// A point in the coordinates of the floor below, which tell whether something moves on that floor. On a sprite: the
  /// share of its top, and the height above it. Otherwise the place in the world.
  Vector2 GetPositionInFloorSurfaceLocalCoordinates(Vector3 point) const;
  Box MakeBounds() const;

  /// A solid sprite or a stream is about to move near the body.
  void OnSpriteRequestBoundsUpdate(Sprite& sprite, const Box& newBounds);
  static void SpawnSplashFxSprite(TileFxNames name, Side side, Vector3 position);

  // As a body that is pushed
  bool IsDying() const override { return isStateSquashed; }
  bool UpdatePushingSpriteBounds() const override { return false; }
  bool IsStandingOnSprite() const override { return standingOnSprite; }
  Sprite* StandingOnSprite() const override { return standingOnSprite; }
  bool IsInvulnerable() const override { return true; }
  Sprite* LastSpriteStoodOn() const override { return lastSpriteStoodOn; }
  float LastTimeStoodOnSprite() const override { return lastTimeStoodOnSprite; }
  bool IsFalling() const override { return !isStandingOnSomething; }
  bool ConsiderPartiallySolidSpritesToBeSolid() const override { return false; }
  Vector3 Velocity() const override { return velocity; }
  float BumpAgainstCeilingStunVelocity() const override { return 0; }
  void Push(float displacement, bool movingVertically, Sprite& pushingSprite) override;
  bool IsSquashed(Side side, bool canPushingSpriteSquashMainCharacter, TileFxNames& squashedBy) override;
  void OnSquash(TileFxNames squashedBy) override;
  void StartHurting(float, LiquidType) override;
  void Stun() override {}
  bool CanBounceOff(const SpriteColliderInfo&) const override { return false; }
  void BounceOff(Sprite&, const Box&) override {}

 private:
  // The step
  void IntegrateVelocity();
  void AddSlopePull();
  float FindLiquidPush() const;
  void MoveHorizontally(float distance);
  void UpdateFloor();

  // Moves
  float Move(float displacement, bool movingVertically, const Sprite* staysInside = nullptr);
  float Sweep(float displacement, bool movingVertically, int passesLeft);
  void Rebound(const Collision::Obstacle& obstacle, Side direction, float displacement);
  void OnCollide(Side direction, const Collision::Obstacle& obstacle);
  void MoveAlongSlopes(Vector3 frontFoot, Point frontTile, Point backTile, const engine::TileMap& tileMap,
                       float distance);
  bool MoveVerticallyBecauseAdvancingOnSlope(Side direction, bool upwards, float footX, Point tile,
                                             const engine::TileMap& tileMap);
  Collision::ObstacleSearch FloorSearch(float distance) const;

  // Liquids
  void EnterFxSprite(Sprite& sprite, Side side);
  void LeaveFxSprite(Sprite& sprite, Side side);
  void LeaveFxSpritesBehind(Side side, const Sprite* staysInside);
  void EnterFxTile(const TileColliderInfo& info, Side side, Point iTile, engine::TileMap& tileMap);
  void CheckFxTile(Side side);
  void FollowStream(Sprite& sprite, const Box& newBounds);

  Ref<Object> object;
  Vector3 size, boundsOffsetFromPosition;
  bool canBeSquashed;

  float gravity, drag, dragForceMax;
  float liquidPushRandomOffset, liquidPushRandomScale;
  Ref<Sprite> standingOnSprite, lastSpriteStoodOn, lastWasPushedBySprite;
  float lastTimeStoodOnSprite, lastWasPushedTime;
  bool isStandingOnSomething, isStateSquashed, isFrozen;
  float hasLowVelocitySinceTime;  // -100 while it is fast
  bool isMovingAtConstantVelocity;
  Vector3 constantVelocity;
  TileFxNames inTileFxName;
  SpriteList overlappingEnterFxSprites;
  Ref<LiquidStreamBubbles> bubblesInsidePushingLiquidStream, bubblesInsideLiquidTile;

  SpriteList ignoreSprites;  // what pushes the body, and what the present move has entered
};
