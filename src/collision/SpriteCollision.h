#pragma once
#include "collision/Obstacle.h"
#include "collision/SolidSides.h"
#include "engine/sprites/SpriteAnimation.h"

/// Queries about the colliding sprites. A usable one is active and not ignored.
namespace SpriteCollision {

/// How a sprite behaves when touched.
struct SpriteColliderInfo : SolidSides {
  enum class NotifyWhenMovedOptions { None, SpritesOnly, MainCharacterOnly, SpritesAndMainCharacter };

  bool hurtsTouchLeft = false, hurtsTouchRight = false, hurtsTouchTop = false, hurtsTouchBottom = false;
  bool stickyTop = false;   // bodies that stand on it follow it sideways
  bool stunBottom = false;  // bodies that hit it from below are stunned
  bool canSquashMainCharacter = false;
  Collision::StretchFromPoint stretchFromPoint = Collision::StretchFromPoint::Center;
  bool bouncyTop = false;
  Collision::StepSounds stepSound = Collision::StepSounds::Stone;
  Collision::ReceiveFloorShadowOptions receiveFloorShadowOption = Collision::ReceiveFloorShadowOptions::FromNothing;
  Collision::FloorShadowTypes floorShadowType = Collision::FloorShadowTypes::Standard;
  NotifyWhenMovedOptions notifyWhenMovedOption = NotifyWhenMovedOptions::SpritesAndMainCharacter;

  bool HasAtLeastOneHurtsTouchSide() const {
    return hurtsTouchLeft || hurtsTouchRight || hurtsTouchTop || hurtsTouchBottom;
  }
  void SetHurtsTouch(bool hurts) { hurtsTouchLeft = hurtsTouchRight = hurtsTouchTop = hurtsTouchBottom = hurts; }
  bool HasSolidSides(bool partially) const { return partially ? HasAtLeastOneSolidSide() : solidSides; }
  bool HasSolidTop(bool partially) const { return partially ? HasAtLeastOneSolidSide() : solidTop; }
  bool HasSolidBottom(bool partially) const { return partially ? HasAtLeastOneSolidSide() : solidBottom; }
  bool IsSideHurtsTouch(Side side) const;
};

bool CheckIntersectsSolidSprite(const Box& bounds, bool considerPartiallySolidToBeSolid, const SpriteList& sprites,
                                const Sprite* ignoreSprite);
/// The first solid sprite that lies wholly within the box.
Sprite* FindContainingSolidSprite(const Box& bounds, bool considerPartiallySolidToBeSolid, const SpriteList& sprites,
                                  const SpriteList* ignoreSprites);
Sprite* CheckIntersectsHurtsTouchSprite(const Box& bounds, const SpriteList& sprites);
bool IsInsideSpriteWithAtLeastOneSolidSide(Vector3 point, const SpriteList& sprites, const SpriteList* ignoreSprites);
bool Contains(const SpriteList* sprites, const Sprite* sprite);

/// A body has left only when it is clear by a margin.
Box EnlargedBoundsToCheckIfStillOverlapping(const Box& bounds);
bool AreBoundsStillOverlapping(const Box& a, const Box& b);
/// The side of the sprite on which the body lies clear of it, or Invalid.
Side FindSpriteExitSide(const Box& bodyBounds, const Box& updatedSpriteBounds);

/// The box collider drawn into a picture, in the sprite's own coordinates; size -1 when there is none.
Box GetAnimationImageBounds(int frameNumber, const engine::Clip& clip);
bool GetSpriteImageBounds(int spriteId, const engine::SpriteCollection& collection, Box& bounds);

/// The first sprite that a box meets when it moves in one direction. Touching ones are never found.
bool FindClosestSpriteInDirection(const Box& bounds, const Collision::ObstacleSearch& search,
                                  Collision::Obstacle& closest);
/// Whether an axis-aligned segment hits a sprite.
bool CheckLineSegment(Vector3 start, Vector3 end, const SpriteList& sprites, const SpriteList* ignoreSprites,
                      Sprite*& entryPointSprite, float& entryEdgeCoordinate);

}  // namespace SpriteCollision

using SpriteCollision::SpriteColliderInfo;
using NotifyWhenMovedOptions = SpriteColliderInfo::NotifyWhenMovedOptions;
