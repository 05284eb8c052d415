#include "collision/Pushable.h"

#include "collision/PushingLiquidStream.h"
#include "collision/Sprite.h"
#include "kit/GameTime.h"

namespace Collision {

float FindHorizontalDisplacement(const Box& body, const Box& old, const Box& now, StretchFromPoint from) {
  if (from == StretchFromPoint::RightEdge) return now.Min().x - old.Min().x;
  if (from == StretchFromPoint::LeftEdge) return now.Max().x - old.Max().x;
  float moved = now.center.x - old.center.x;
  if (now.Size().x == old.Size().x || old.extents.x == 0) return moved;
  float reference = body.Min().x > old.center.x   ? body.Min().x
                    : body.Max().x < old.center.x ? body.Max().x
                                                  : body.center.x;
  return moved + (reference - old.center.x) / old.extents.x * now.extents.x + old.center.x - reference;
}

namespace {

constexpr float margin = minDistanceToObstacle;

/// One response: a sprite on its way from `old` to `now`, and the body near it.
struct Response {
  Sprite& sprite;
  const Box& now;
  Pushable& pushable;
  const Box& body;
  const Box old = sprite.Bounds();
  const SpriteColliderInfo info = sprite.Info();

  void Run() {
    Box motion = old;
    motion.Enclose(now);
    motion.Expand(motionBoundsExpandDistance);
    static const Tag enemy = "enemy";
    if (!motion.Overlaps(body) || (pushable.IsDying() && sprite.object().tag == enemy)) return MoveSprite(now);
    if (CarryStanding()) return;
    bool justStartedHurting = !pushable.IsDying() && HurtByMoving();
    PushSideways();
    PushVertically(justStartedHurting);
  }

  // The sprite's box moves here only for bodies that ask for it; otherwise the sprite does so afterwards.
  void MoveSprite(const Box& bounds) {
    if (pushable.UpdatePushingSpriteBounds()) sprite.SetBounds(bounds);
  }
  void MoveSpriteSideways() {
    Box current = sprite.Bounds();
    MoveSprite({{now.center.x, current.center.y, now.center.z}, {now.Size().x, current.Size().y, now.Size().z}});
  }
  void MoveSpriteVertically() {
    Box current = sprite.Bounds();
    MoveSprite({{current.center.x, now.center.y, now.center.z}, {current.Size().x, now.Size().y, now.Size().z}});
  }

  bool IsSquashed(Side side) { return pushable.IsSquashed(side, info.canSquashMainCharacter, squashedBy); }
  void Squash() { pushable.OnSquash(squashedBy); }
  void Hurt(float knockBack) {
    PushingLiquidStream* stream = sprite.ParentPushingLiquidStream();
    pushable.StartHurting(knockBack, stream ? static_cast<int>(stream->liquidType) : -1);
  }

  bool CarryStanding() {
    if (!pushable.IsStandingOnSprite() || pushable.StandingOnSprite() != &sprite) return false;
    float dx = FindHorizontalDisplacement(body, old, now, info.stretchFromPoint), dy = now.Max().y - old.Max().y;
    auto carry = [&] {
      if (dx != 0 && info.stickyTop) pushable.Push(dx, false, sprite);
    };
    if (dy > 0) {
      carry();
      pushable.Push(dy, true, sprite);
      MoveSprite(now);
      if (!pushable.IsDying() && IsSquashed(Side::Top)) Squash();
    } else if (dy < 0) {
      MoveSprite(now);
      carry();
      pushable.Push(dy, true, sprite);
    } else {
      carry();
      MoveSprite(now);
    }
    return true;
  }

  /// The side of the sprite that has reached the body by this move.
  Side FindContactSide() const {
    bool movedSideways = now.Max().x != old.Max().x || now.Min().x != old.Min().x;
    if (movedSideways && DoSegmentsIntersect(body.Min().y, body.Max().y, old.Min().y - margin, old.Max().y + margin)) {
      if (old.Min().x > body.Max().x && now.Min().x <= body.Max().x + margin) return Side::Left;
      if (old.Max().x < body.Min().x && now.Max().x >= body.Min().x - margin) return Side::Right;
    }
    Box shifted = old;  // it has already arrived sideways
    shifted.center.x = now.center.x;
    shifted.extents.x = now.extents.x;
    bool movedVertically = now.Max().y != old.Max().y || now.Min().y != old.Min().y;
    if (movedVertically &&
        DoSegmentsIntersect(body.Min().x, body.Max().x, shifted.Min().x - margin, shifted.Max().x + margin)) {
      if (shifted.Min().y > body.Max().y && now.Min().y <= body.Max().y + margin) return Side::Bottom;
      if (shifted.Max().y < body.Min().y && now.Max().y >= body.Min().y - margin) return Side::Top;
    }
    return Side::Invalid;
  }

  bool HurtByMoving() {
    if (!info.HasAtLeastOneHurtsTouchSide() || pushable.IsInvulnerable()) return false;
    Side side = FindContactSide();
    if (side == Side::Invalid || !info.IsSideHurtsTouch(side)) return false;
    if (side == Side::Top && info.bouncyTop && pushable.CanBounceOff(info)) return false;
    bool toTheRight = side.IsVertical() ? side == Side::Right : body.center.x > sprite.Bounds().center.x;
    Hurt(toTheRight ? 1.0f : -1.0f);
    return true;
  }

  void PushSideways() {
    if (pushable.IsDying()) return MoveSpriteSideways();
    // A body that has just walked or fallen off the sprite is still pushed by it.
    bool recent = pushable.LastSpriteStoodOn() == &sprite && GameTime::time - pushable.LastTimeStoodOnSprite() < 0.3f &&
                  pushable.IsFalling();
    Box current = sprite.Bounds();
    float top = recent ? std::max(current.Max().y, body.Min().y + margin) : current.Max().y;
    bool overlaps = DoSegmentsIntersect(body.Min().y, body.Max().y, current.Min().y, top);
    bool isSolid = info.HasSolidSides(pushable.ConsiderPartiallySolidSpritesToBeSolid());

    bool reachesRight = overlaps && now.Max().x > current.Max().x && current.Max().x <= body.Min().x &&
                        body.Min().x <= now.Max().x + margin;
    bool reachesLeft = !reachesRight && overlaps && now.Min().x < current.Min().x && current.Min().x >= body.Max().x &&
                       body.Max().x >= now.Min().x - margin;
    if ((reachesRight || reachesLeft) && (recent || isSolid)) {
      float push = reachesRight ? now.Max().x + body.extents.x + margin - body.center.x
                                : now.Min().x - body.extents.x - margin - body.center.x;
      if (push != 0) {
        pushable.Push(push, false, sprite);
        if (pushable.IsDying()) return;
      }
      MoveSpriteSideways();
      if (isSolid && IsSquashed(reachesRight ? Side::Right : Side::Left)) Squash();
      return;
    }
    if (reachesRight || reachesLeft || now.Min().x != current.Min().x || now.Max().x != current.Max().x)
      MoveSpriteSideways();
  }

  void PushVertically(bool justStartedHurting) {
    Box current = sprite.Bounds();
    bool overlaps = DoSegmentsIntersect(body.Min().x, body.Max().x, current.Min().x, current.Max().x);
    bool partially = pushable.ConsiderPartiallySolidSpritesToBeSolid();
    if (overlaps && now.Max().y > current.Max().y && current.Max().y <= body.Min().y &&
        body.Min().y <= now.Max().y + margin) {
      RiseInto(info.HasSolidTop(partially));
    } else if (overlaps && now.Min().y < current.Min().y) {
      if (info.HasSolidBottom(partially) && current.Min().y >= body.Max().y && body.Max().y >= now.Min().y - margin) {
        DescendOnto(current, justStartedHurting);
      } else {
        bool dropsAway = current.Max().y >= body.Min().y && now.Max().y <= body.Min().y && pushable.IsFalling();
        MoveSpriteVertically();
        if (dropsAway) PushTo(now.Max().y + body.extents.y + margin);
      }
    } else if (now.Min().y != current.Min().y || now.Max().y != current.Max().y) {
      MoveSpriteVertically();
    }
  }

  void PushTo(float y) {
    if (y != body.center.y) pushable.Push(y - body.center.y, true, sprite);
  }

  void RiseInto(bool isSolid) {
    bool squashed = false;
    if (isSolid) {
      PushTo(now.Max().y + body.extents.y + margin);
      if (!pushable.IsDying()) {
        squashed = IsSquashed(Side::Top);
        if (info.bouncyTop && pushable.CanBounceOff(info))
          pushable.BounceOff(sprite, now);
        else if (info.hurtsTouchTop && !pushable.IsInvulnerable())
          Hurt(0);
      }
    }
    MoveSpriteVertically();
    if (squashed) Squash();
  }

  void DescendOnto(const Box& current, bool justStartedHurting) {
    constexpr float hardBump = 0.016f;  // in one frame
    PushTo(now.Min().y - body.extents.y - margin);
    bool squashed = !pushable.IsDying() && IsSquashed(Side::Bottom);
    MoveSpriteVertically();
    if (!pushable.IsDying() && !squashed && info.stunBottom && !justStartedHurting) {
      if (current.Min().y - now.Min().y > hardBump || pushable.Velocity().y > pushable.BumpAgainstCeilingStunVelocity())
        pushable.Stun();
    } else if (squashed) {
      Squash();
    }
  }

  TileCollision::TileFxNames squashedBy = TileCollision::TileFxNames::None;
};

}  // namespace

void RespondToSpriteBoundsUpdate(Sprite& sprite, const Box& newSpriteBounds, Pushable& pushable,
                                 const Box& pushableBounds) {
  Response{sprite, newSpriteBounds, pushable, pushableBounds}.Run();
}

}  // namespace Collision
