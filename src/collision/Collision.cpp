#include "collision/Collision.h"

#include "collision/Sprite.h"
#include "collision/TileMaps.h"
#include "kit/ExtensionMethods.h"

namespace Collision {

bool Obstacle::CanSquash() const {
  return sprite ? sprite->Info().canSquashMainCharacter : tileColliderInfo.canSquashMainCharacter;
}

bool CheckIntersectsSolid(const Box& bounds, CollideAgainst against, bool partially, bool considerSlopeTilesToBeSolid,
                          const SpriteList& sprites, const TileMapList& tileMaps, const Sprite* ignoreSprite) {
  return (CollideAgainstTiles(against) &&
          TileCollision::CheckIntersectsSolidTile(bounds, partially, considerSlopeTilesToBeSolid, tileMaps)) ||
         (CollideAgainstSprites(against) &&
          SpriteCollision::CheckIntersectsSolidSprite(bounds, partially, sprites, ignoreSprite));
}

namespace {

bool SpriteWinsTie(const ObstacleSearch& search, const Obstacle& tile, const Obstacle& sprite) {
  Side face = search.searchDirection.Inverted();
  SpriteColliderInfo info = sprite.sprite->Info();
  bool hurts = info.IsSideHurtsTouch(face);
  if (search.searchPriority == SearchPriority::PreferStunBottomOverHurtsTouch)
    return info.stunBottom || (!tile.tileColliderInfo.stunBottom && hurts);
  if (search.searchPriority == SearchPriority::PreferHurtsTouchOverStunBottom)
    return hurts || (!tile.tileColliderInfo.IsSideHurtsTouch(face) && info.stunBottom);
  return hurts;
}

}  // namespace

constexpr float nothingFound = -111.1f;  // in a search of both kinds

bool FindObstacle(const Box& bounds, const ObstacleSearch& search, Obstacle& obstacle) {
  Obstacle tile, sprite;
  bool hasTile = CollideAgainstTiles(search.collideAgainst) && search.tileMaps &&
                 TileCollision::FindClosestTileInDirection(bounds, search, tile);
  bool hasSprite = CollideAgainstSprites(search.collideAgainst) && search.sprites &&
                   SpriteCollision::FindClosestSpriteInDirection(bounds, search, sprite);
  if (!hasTile && !hasSprite) {
    bool isOneKind = search.collideAgainst == CollideAgainst::Tiles || search.collideAgainst == CollideAgainst::Sprites;
    obstacle = {};
    obstacle.distance = isOneKind ? -1 : nothingFound;
    return false;
  }
  bool isSprite = hasSprite && (!hasTile || sprite.distance < tile.distance ||
                                (sprite.distance == tile.distance && SpriteWinsTie(search, tile, sprite)));
  obstacle = isSprite ? sprite : tile;
  return true;
}

bool FindNonSolid(const Box& bounds, ObstacleSearch search, Obstacle& obstacle) {
  search.searchForSolidTile = search.considerNonSolidFxTilesToBeSolid = false;
  search.canMoveHorizontallyThroughUphillSlopeTiles = search.ignorePhysicsSpriteOnlyTiles = true;
  bool hasTile = search.tileMaps && TileCollision::FindClosestTileInDirection(bounds, search, obstacle);
  Sprite* sprite = search.sprites
                       ? SpriteCollision::FindContainingSolidSprite(bounds, search.considerPartiallySolidToBeSolid,
                                                                    *search.sprites, search.ignoreSprites)
                       : nullptr;
  if (sprite) {
    using ExtensionMethods::GetEdgeCoordinate;
    Obstacle found;
    found.sprite = sprite;
    found.distance =
        GetEdgeCoordinate(sprite->Bounds(), search.searchDirection) - GetEdgeCoordinate(bounds, search.searchDirection);
    if (!hasTile || found.distance >= obstacle.distance) obstacle = found;
  } else if (!hasTile) {
    obstacle = {};
    obstacle.distance = nothingFound;
  }
  return hasTile || sprite;
}

ObstacleSearch SearchForSolid(Side direction, float distance, CollideAgainst against) {
  ObstacleSearch search;
  search.searchDirection = direction;
  search.searchDistance = distance;
  search.collideAgainst = against;
  search.tileMaps = &TileMaps::AllTileMaps();
  search.sprites = &Sprite::solidSpritesExceptEnemyAndShot;
  search.searchPriority = SearchPriority::PreferCanSquashMainCharacter;
  search.considerPartiallySolidToBeSolid = true;
  return search;
}

std::optional<float> FindGround(const Box& bounds, CollideAgainst against, float searchDistance) {
  Obstacle ground;
  if (!FindObstacle(bounds, SearchForSolid(Side::Bottom, searchDistance, against), ground)) return {};
  return ground.distance;
}

bool Move(Object& object, const Box& bounds, Side direction, float distance, CollideAgainst against,
          bool ignoreSolidBlockEmptySprites) {
  constexpr float gap = 0.002f;
  ObstacleSearch search = SearchForSolid(direction, std::abs(distance), against);
  search.ignoreSolidBlockEmptySprites = ignoreSolidBlockEmptySprites;
  Obstacle obstacle;
  float free = FindObstacle(bounds, search, obstacle) ? obstacle.distance - gap : std::numeric_limits<float>::max();
  object.SetPosition(object.Position() + direction.ToVector(std::min(free, distance)));
  return free > distance;
}

bool MoveWithin(const Box& limits, Object& object, const Box& bounds, Side direction, float distance,
                CollideAgainst against) {
  float sign = direction.IsPositive() ? 1.0f : -1.0f;
  float room = sign * (ExtensionMethods::GetEdgeCoordinate(limits, direction) -
                       ExtensionMethods::GetEdgeCoordinate(bounds, direction));
  return Move(object, bounds, direction, Clamp(room, 0, distance), against, true) && room > distance;
}

bool CheckLineSegment(Vector3 start, Vector3 end, const TileMapList& tileMaps, const SpriteList& sprites,
                      const SpriteList* ignoreSprites, Obstacle& obstacle) {
  obstacle = {};
  Sprite* sprite;
  float entry, tileDistance;
  Point iTile;
  int iTileMap;
  bool hitsSprite = SpriteCollision::CheckLineSegment(start, end, sprites, ignoreSprites, sprite, entry);
  bool hitsTile = !TileCollision::CheckLineSegment(start, end, tileMaps, iTile, iTileMap, tileDistance);
  float spriteDistance = std::abs(entry - (start.y == end.y ? start.x : start.y));
  if (hitsSprite && (!hitsTile || spriteDistance < tileDistance)) {
    obstacle.sprite = sprite;
    obstacle.distance = spriteDistance;
  } else if (hitsTile) {
    engine::TileMap* tileMap = tileMaps[static_cast<size_t>(iTileMap)];
    obstacle = {true, iTile, tileMap, *TileCollision::FindInfo(iTile, *tileMap), nullptr, tileDistance};
  }
  return !hitsSprite && !hitsTile;
}

bool DoSegmentsIntersect(float a0, float a1, float b0, float b1) {
  return std::max(a0, a1) >= std::min(b0, b1) && std::min(a0, a1) <= std::max(b0, b1);
}

bool DoProjectedBoundsIntersect(const Box& a, const Box& b, bool projectX) {
  return DoProjectedBoundsIntersectSegment(a, b.Min(), b.Max(), projectX);
}

bool DoProjectedBoundsIntersectSegment(const Box& bounds, Vector3 start, Vector3 end, bool projectX) {
  Vector3 min = bounds.Min(), max = bounds.Max();
  return projectX ? DoSegmentsIntersect(min.y, max.y, start.y, end.y)
                  : DoSegmentsIntersect(min.x, max.x, start.x, end.x);
}

bool DoProjectedBoundsSpanPoint(Vector3 point, const Box& bounds, bool projectX) {
  return ExtensionMethods::IsProjectedPointInside(bounds, point, projectX);
}

bool BoxAgainstBoxCollision(Vector2 center0, Vector2 size0, Vector2 center1, Vector2 size1) {
  Vector2 gap = glm::abs(center1 - center0) - (size0 + size1) * 0.5f;
  return gap.x < 0 && gap.y < 0;
}

float FindDistanceBetweenBounds(const Box& a, const Box& b, bool horizontal) {
  return horizontal ? std::abs(b.center.x - a.center.x) - b.extents.x - a.extents.x
                    : std::abs(b.center.y - a.center.y) - b.extents.y - a.extents.y;
}

Vector3 AlignedToPixel(Vector3 point) { return AlignedToGrid(point, engine::unitsPerPixel); }

Vector3 AlignedToGrid(Vector3 point, float gridSize) {
  auto aligned = [=](float value) {
    float scaled = value / gridSize, whole = std::floor(scaled);
    return (scaled - whole >= 0.5f ? whole + 1 : whole) * gridSize;
  };
  return {aligned(point.x), aligned(point.y), 0};
}

}  // namespace Collision
