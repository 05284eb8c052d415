#pragma once
#include "collision/Collision.h"

namespace Collision {

/// A body that moving solids carry, push, squash, hurt or stun.
class Pushable {
 public:
  using LiquidType = int;  // of a `PushingLiquidStream`; -1 without one

  virtual ~Pushable() = default;

  virtual bool IsDying() const = 0;                    // then it is neither hurt nor squashed
  virtual bool UpdatePushingSpriteBounds() const = 0;  // whether the response moves the pushing sprite's box
  virtual bool IsStandingOnSprite() const = 0;
  virtual Sprite* StandingOnSprite() const = 0;
  virtual bool IsInvulnerable() const = 0;
  virtual Sprite* LastSpriteStoodOn() const = 0;
  virtual float LastTimeStoodOnSprite() const = 0;  // game time
  virtual bool IsFalling() const = 0;
  virtual bool ConsiderPartiallySolidSpritesToBeSolid() const = 0;
  virtual Vector3 Velocity() const = 0;
  virtual float BumpAgainstCeilingStunVelocity() const = 0;

  virtual void Push(float displacement, bool movingVertically, Sprite& pushingSprite) = 0;
  /// After a push towards `side`. Against a tile with a liquid, `squashedBy` tells which.
  virtual bool IsSquashed(Side side, bool canPushingSpriteSquashMainCharacter,
                          TileCollision::TileFxNames& squashedBy) = 0;
  virtual void OnSquash(TileCollision::TileFxNames squashedBy) = 0;
  virtual void StartHurting(float knockBackAmount, LiquidType liquidType) = 0;  // -1 to the left, 1 to the right
  virtual void Stun() = 0;
  virtual bool CanBounceOff(const SpriteColliderInfo& info) const = 0;
  virtual void BounceOff(Sprite& sprite, const Box& spriteNewBounds) = 0;
};

/// Lets a sprite's move, from its present box to a new one, act on a body near it.
void RespondToSpriteBoundsUpdate(Sprite& sprite, const Box& newSpriteBounds, Pushable& pushable,
                                 const Box& pushableBounds);

/// How far a body that stands on the sprite is carried sideways.
float FindHorizontalDisplacement(const Box& myBounds, const Box& oldSpriteBounds, const Box& newSpriteBounds,
                                 StretchFromPoint stretchFromPoint);

}  // namespace Collision
