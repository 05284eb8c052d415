#include "collision/GenericSprite.h"

#include "collision/FloorShadows.h"
#include "collision/TileMaps.h"
#include "kit/ExtensionMethods.h"
#include "kit/Logging.h"

void GenericSprite::Describe(Fields& fields) {
  fields("hurtsTouchLeft", info.hurtsTouchLeft)("hurtsTouchRight", info.hurtsTouchRight)(
      "hurtsTouchTop", info.hurtsTouchTop)("hurtsTouchBottom", info.hurtsTouchBottom)("solidSides", info.solidSides)(
      "solidTop", info.solidTop)("stickyTop", info.stickyTop)("solidBottom", info.solidBottom)(
      "stunBottom", info.stunBottom)("canSquashMainCharacter", info.canSquashMainCharacter)(
      "stretchFromPoint", info.stretchFromPoint)("bouncyTop", info.bouncyTop)("stepSound", info.stepSound)(
      "receiveFloorShadowOption", info.receiveFloorShadowOption)("floorShadowType", info.floorShadowType)(
      "notifyWhenMovedOption", info.notifyWhenMovedOption);
  MEMBERS(fields, castFloorShadow, incrementFloorShadowCastBoundsSize);
}

void GenericSprite::OnCreate() {
  if (info.stickyTop && !info.solidTop) Logging::LogError("it's not possible to have a stickyTop without a solidTop");
  if (info.stunBottom && !info.solidBottom)
    Logging::LogError("it's not possible to have a stunBottom without a solidBottom");
  if (info.bouncyTop && !info.solidTop)
    Logging::LogError("it's not possible to have a bouncy top and not have a solid top");
  Sprite::OnCreate();
  startNotifyWhenMovedOption = info.notifyWhenMovedOption;
  Object* child = object().Child("sprite");
  if (child) {
    boxCollider2D = child->Get<engine::BoxCollider>();
    baseSprite = child->Get<engine::Sprite>();
  }
  if (!boxCollider2D || !baseSprite) {
    Logging::LogError("we can only attach Sprite script to a gameobject which has a child gameobject called 'sprite'");
    return;
  }
  SetBounds(MakeCollisionBoundsFallbackToSprite(*baseSprite, *boxCollider2D));
}

Box GenericSprite::MakeCollisionBoundsFallbackToSprite(const engine::Sprite& sprite,
                                                       const engine::BoxCollider& collider) {
  Box box = collider.WorldBox(), picture;
  if ((box.extents.x > 0 && box.extents.y > 0) || !sprite.Collection()) return box;
  if (!SpriteCollision::GetSpriteImageBounds(sprite.Id(), *sprite.Collection(), picture)) return box;
  if (sprite.flipX) picture.center.x = -picture.center.x;
  return sprite.object().ToWorld(picture);
}

void GenericSprite::OnLateStep() {
  Sprite::OnLateStep();
  if (!boxCollider2D || !baseSprite) return;
  Box box = MakeCollisionBoundsFallbackToSprite(*baseSprite, *boxCollider2D);
  if (!ExtensionMethods::SameBoundsNoZ(box, Bounds())) RequestBoundsUpdate(box);
}

void GenericSprite::Reset() {
  Sprite::Reset();
  if (boxCollider2D && baseSprite) SetBounds(MakeCollisionBoundsFallbackToSprite(*baseSprite, *boxCollider2D));
  disableCastShadow = false;
  info.notifyWhenMovedOption = startNotifyWhenMovedOption;
}

void GenericSprite::DrawShadowInternal() {
  if (!castFloorShadow || disableCastShadow || !isDrawingShadows || !object().IsActive() || !baseSprite ||
      !baseSprite->visible || !IsInsideVisibleArea())
    return;
  Box body = Bounds();  // most colliders have no size of their own
  Box caster(body.center, body.Size() + Vector3(incrementFloorShadowCastBoundsSize * engine::unitsPerPixel, 0));
  Box probe(ExtensionMethods::GetEdgeCenter(caster, Side::Bottom) + Vector3(0, 0.075f, 0),
            {caster.Size().x, engine::unitsPerPixel, 0});
  Collision::DrawShadows(probe, 0, false, TileMaps::TileMapsInMainCharacterActionArea(), Sprite::receiveShadowSprites,
                         this, body.Min().y, 10);
}

SpriteColliderInfo EmptySprite::Info() const {
  SpriteColliderInfo info;
  info.solidSides = info.solidTop = info.solidBottom = true;
  return info;
}

SpriteColliderInfo EmptySpriteShadow::Info() const {
  SpriteColliderInfo info = EmptySprite::Info();
  info.receiveFloorShadowOption = Collision::ReceiveFloorShadowOptions::FromEverything;
  return info;
}

SpriteColliderInfo SolidBlockEmptySprite::Info() const {
  SpriteColliderInfo info = EmptySpriteShadow::Info();
  info.stickyTop = info.canSquashMainCharacter = true;
  return info;
}

void EmptySprite::OnCreate() {
  Sprite::OnCreate();
  boxCollider = object().GetBelow<engine::BoxCollider>();
  if (!boxCollider) return Logging::LogError("couldn't find box collider component");
  SetBounds(boxCollider->WorldBox());
}

void EmptySprite::OnPlaceChunk(const ChunkPlacement& chunk) {
  if (!chunk.flip || !boxCollider) return;
  boxCollider->offset.x = -boxCollider->offset.x;
  ResetCollisionBoundsAfterMoving();
}

void EmptySprite::OnLateStep() {
  Sprite::OnLateStep();
  if (boxCollider && !ExtensionMethods::SameBoundsNoZ(boxCollider->WorldBox(), Bounds()))
    RequestBoundsUpdate(boxCollider->WorldBox());
}

void EmptySprite::Reset() {
  Sprite::Reset();
  if (boxCollider) SetBounds(boxCollider->WorldBox());
}
