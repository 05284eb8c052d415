/*
 * Answers which sprites a box, a point or a line segment meets. Sprite::Near supplies rough
 * candidates, and the queries then test exact boxes, solid sides and ignore lists. The plain
 * overlap queries share FindFirst and stop at the first match, while the directional and segment
 * searches go through the candidates and keep the nearest. Near hands out a list that its next
 * call overwrites, so nothing run inside these loops, conditions included, may call Near again.
 */
#include "collision/SpriteCollision.h"

#include "collision/Collision.h"
#include "collision/Sprite.h"
#include "kit/ExtensionMethods.h"
#include "kit/Logging.h"

namespace SpriteCollision {

using ExtensionMethods::Get, ExtensionMethods::GetEdgeCoordinate;

bool SpriteColliderInfo::IsSideHurtsTouch(Side side) const {
  if (side == Side::Top) return hurtsTouchTop;
  if (side == Side::Right) return hurtsTouchRight;
  if (side == Side::Bottom) return hurtsTouchBottom;
  if (side == Side::Left) return hurtsTouchLeft;
  Logging::LogError("unexpected side");
  return false;
}

// A null list contains nothing, so callers may pass null when no sprite is to be ignored.
bool Contains(const SpriteList* sprites, const Sprite* sprite) {
  return sprites && std::any_of(sprites->begin(), sprites->end(), [&](const auto& entry) { return entry == sprite; });
}

namespace {

/// The first usable sprite that touches the box and for which the condition holds.
template <class Condition>
Sprite* FindFirst(const SpriteList& sprites, const Box& box, Condition condition) {
  for (Sprite* sprite : Sprite::Near(sprites, box))
    if (sprite->IsUsable() && sprite->Bounds().Overlaps(box) && condition(*sprite)) return sprite;
  return nullptr;
}

bool IsSolid(const Sprite& sprite, bool partially) {
  SpriteColliderInfo info = sprite.Info();
  return partially ? info.HasAtLeastOneSolidSide() : info.IsTotallySolid();
}

}  // namespace

bool CheckIntersectsSolidSprite(const Box& bounds, bool partially, const SpriteList& sprites,
                                const Sprite* ignoreSprite) {
  return FindFirst(sprites, bounds,
                   [&](const Sprite& sprite) { return &sprite != ignoreSprite && IsSolid(sprite, partially); });
}

Sprite* FindContainingSolidSprite(const Box& bounds, bool partially, const SpriteList& sprites,
                                  const SpriteList* ignoreSprites) {
  return FindFirst(sprites, bounds, [&](const Sprite& sprite) {
    return IsSolid(sprite, partially) && !Contains(ignoreSprites, &sprite) &&
           ExtensionMethods::Contains(bounds, sprite.Bounds());
  });
}

Sprite* CheckIntersectsHurtsTouchSprite(const Box& bounds, const SpriteList& sprites) {
  return FindFirst(sprites, bounds, [](const Sprite& sprite) { return sprite.Info().HasAtLeastOneHurtsTouchSide(); });
}

// The point becomes a box of zero size so that FindFirst can serve here too; the sprite pointer it
// returns turns into the bool.
bool IsInsideSpriteWithAtLeastOneSolidSide(Vector3 point, const SpriteList& sprites, const SpriteList* ignoreSprites) {
  return FindFirst(sprites, Box(point, {}),
                   [&](const Sprite& sprite) { return !Contains(ignoreSprites, &sprite) && IsSolid(sprite, true); });
}

// The growth is split between opposite sides: 0.204 more in size moves each edge outwards by
// 0.102. Depth stays as it was.
Box EnlargedBoundsToCheckIfStillOverlapping(const Box& bounds) {
  return {bounds.center, bounds.Size() + Vector3(0.204f, 0.204f, 0)};
}

bool AreBoundsStillOverlapping(const Box& a, const Box& b) {
  return a.Overlaps(EnlargedBoundsToCheckIfStillOverlapping(b));
}

// The order decides at corners: a body that is clear both above and to the right gives Top. With
// the sprite's top at y = 2, the body's bottom must reach 2.0501 before it counts as out; nearer
// than that, and not clear on another side, gives Invalid.
Side FindSpriteExitSide(const Box& body, const Box& sprite) {
  constexpr float clearance = 0.0501f;
  if (body.Min().y >= sprite.Max().y + clearance) return Side::Top;
  if (body.Max().y <= sprite.Min().y - clearance) return Side::Bottom;
  if (body.Min().x >= sprite.Max().x + clearance) return Side::Right;
  if (body.Max().x <= sprite.Min().x - clearance) return Side::Left;
  return Side::Invalid;
}

bool GetSpriteImageBounds(int spriteId, const engine::SpriteCollection& collection, Box& bounds) {
  // Set before the checks, so a caller that ignores the result still gets the size of -1 as a mark
  // of failure.
  bounds = Box({}, Vector3(-1));
  if (spriteId < 0 || spriteId >= collection.Count()) return false;
  const std::vector<Vector3>& collider = collection.Definition(spriteId).collider;
  if (collider.size() != 2) return false;
  // The two entries are the centre and the half size, hence the doubling: a second entry of (0.5,
  // 1) makes a box 1 wide and 2 high.
  bounds = Box(collider[0], collider[1] * 2.0f);
  return true;
}

Box GetAnimationImageBounds(int frameNumber, const engine::Clip& clip) {
  // A frame number out of range throws here; a negative one becomes a huge index in the cast and
  // throws as well.
  const engine::Clip::Frame& frame = clip.frames.at(static_cast<size_t>(frameNumber));
  Box bounds;
  if (!GetSpriteImageBounds(frame.sprite, *frame.collection, bounds))
    Logging::LogError("could not find bounds center of an animation frame");
  return bounds;
}

namespace {

/// Touching and overlapping sprites are not ahead.
bool IsAhead(Side direction, const Box& bounds, const Box& sprite) {
  float near = GetEdgeCoordinate(sprite, direction.Inverted()), edge = GetEdgeCoordinate(bounds, direction);
  return direction.IsPositive() ? near >= edge : near <= edge;
}

/// All that lies within the search distance, and a little more.
Box FindReach(const Box& bounds, Side direction, float searchDistance) {
  // A distance of -1 means no limit. The huge box covers far more cells than the grid holds, which
  // makes Sprite::Near go through the whole registry instead of visiting cells.
  if (searchDistance == -1) return {bounds.center, Vector3(1e9f)};
  Box reach = bounds;
  // Only the side that faces the search direction moves out. With a half width of 1 and a distance
  // of 3, the enclosed point lies 4 from the centre.
  reach.Enclose(bounds.center + direction.ToVector(Get(bounds.extents, direction) + searchDistance));
  reach.Expand(Collision::motionBoundsExpandDistance);
  return reach;
}

bool IsIgnored(const Collision::ObstacleSearch& search, const Sprite& sprite) {
  static const Tag emptyBlock = "solidBlockEmptySprite";
  return (search.ignoreSolidBlockEmptySprites && sprite.object().tag == emptyBlock) ||
         Contains(search.ignoreSprites, &sprite);
}

// Decides between two sprites at the same distance. The preferred trait wins even over a sprite
// that has it too, so the later one stays; the second trait wins only while the best lacks the
// preferred one. A candidate with neither leaves the earlier sprite in place.
bool WinsTie(Side face, const SpriteColliderInfo& candidate, const SpriteColliderInfo& best,
             Collision::SearchPriority priority) {
  using enum Collision::SearchPriority;
  bool hurts = candidate.IsSideHurtsTouch(face);
  if (priority == PreferCanSquashMainCharacter) return candidate.canSquashMainCharacter;
  if (priority == PreferHurtsTouchOverStunBottom)
    return hurts || (candidate.stunBottom && !best.IsSideHurtsTouch(face));
  return candidate.stunBottom || (hurts && !best.stunBottom);
}

}  // namespace

bool FindClosestSpriteInDirection(const Box& bounds, const Collision::ObstacleSearch& search,
                                  Collision::Obstacle& closest) {
  constexpr float touching = 0.00001f;
  Side direction = search.searchDirection, face = direction.Inverted();
  // A Side names an edge, and the left and right edges are vertical, so a vertical side means
  // movement along x.
  bool isHorizontal = direction.IsVertical();
  Box reach = FindReach(bounds, direction, search.searchDistance);
  SpriteColliderInfo closestInfo;
  closest = {};
  for (Sprite* sprite : Sprite::Near(*search.sprites, reach)) {
    // A passable search also takes sprites that are active but not usable; inactive ones are left
    // out in either case.
    if (!sprite->IsUsable() && !(search.findPassableSprites && sprite->object().IsActive())) continue;
    Box box = sprite->Bounds();
    if (!box.Overlaps(reach) || !IsAhead(direction, bounds, box) ||
        !Collision::DoProjectedBoundsIntersect(bounds, box, isHorizontal) || IsIgnored(search, *sprite))
      continue;
    SpriteColliderInfo info = sprite->Info();
    // Just the side that faces the moving box counts, so a sprite with a solid top can stop a fall
    // and still let a box through from below, unless partly solid sprites are to count as solid.
    if (!info.IsSideSolid(face, search.considerPartiallySolidToBeSolid) &&
        !(search.stopAtNonsolidHurtsTouchObstacles && info.IsSideHurtsTouch(face)))
      continue;
    float distance = Collision::FindDistanceBetweenBounds(bounds, box, isHorizontal);
    // Edges that coincide pass IsAhead, whose comparison includes equality; this minimum distance
    // is what drops them.
    if (distance < touching || (closest.sprite && distance > closest.distance)) continue;
    if (distance == closest.distance && !WinsTie(face, info, closestInfo, search.searchPriority)) continue;
    closest.sprite = sprite;
    closest.distance = distance;
    closestInfo = info;
  }
  return closest.sprite;
}

// Compares the near edges of the sprites along the segment's axis. From x = 0 to 10, with left
// edges at 6 and 3, the entry is 3. A segment that starts inside a sprite doesn't hit it, because
// that near edge lies behind the start.
bool CheckLineSegment(Vector3 start, Vector3 end, const SpriteList& sprites, const SpriteList* ignoreSprites,
                      Sprite*& entryPointSprite, float& entryEdgeCoordinate) {
  // Reset first, so a failed search leaves null and 0 behind.
  entryPointSprite = nullptr;
  entryEdgeCoordinate = 0;
  Side side = Side::FromVector(end - start);
  float a = Get(start, side), b = Get(end, side);
  if (a == b) {
    Logging::LogError("search segment is zero-length");
    return false;
  }
  float closest = std::numeric_limits<float>::max();
  for (Sprite* sprite : Sprite::Near(sprites, Box::Between(glm::min(start, end), glm::max(start, end)))) {
    if (!sprite->IsUsable() || Contains(ignoreSprites, sprite)) continue;
    Box box = sprite->Bounds();
    // The span across the segment is tested at the start alone, which is enough because the
    // segment runs along one axis. One solid side anywhere on the sprite makes it count, even if
    // the entered side isn't solid.
    if (!Collision::DoProjectedBoundsSpanPoint(start, box, side.IsVertical()) || !IsSolid(*sprite, true)) continue;
    float entry = GetEdgeCoordinate(box, side.Inverted());
    if (entry < std::min(a, b) || entry > std::max(a, b) || std::abs(entry - a) >= closest) continue;
    closest = std::abs(entry - a);
    entryPointSprite = sprite;
    entryEdgeCoordinate = entry;
  }
  return entryPointSprite != nullptr;
}

}  // namespace SpriteCollision
