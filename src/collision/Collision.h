#pragma once
#include <optional>

#include "collision/SpriteCollision.h"
#include "collision/TileCollision.h"

/// Every body moves by asking how far it may go along one side of its box before it meets something solid, a
/// tile or a sprite.
namespace Collision {

inline bool CollideAgainstSprites(CollideAgainst against) {
  return against == CollideAgainst::Sprites || against == CollideAgainst::TilesAndSprites;
}
inline bool CollideAgainstTiles(CollideAgainst against) {
  return against == CollideAgainst::Tiles || against == CollideAgainst::TilesAndSprites;
}

bool CheckIntersectsSolid(const Box& bounds, CollideAgainst collideAgainst, bool considerPartiallySolidToBeSolid,
                          bool considerSlopeTilesToBeSolid, const SpriteList& sprites, const TileMapList& tileMaps,
                          const Sprite* ignoreSprite = nullptr);

/// The nearest obstacle in one direction.
bool FindObstacle(const Box& bounds, const ObstacleSearch& search, Obstacle& obstacle);
/// Finds how far a box must move to get clear of solid things: to the first tile that does not block, or to the edge
/// of a solid sprite that lies within the box, whichever is farther.
bool FindNonSolid(const Box& bounds, ObstacleSearch search, Obstacle& obstacle);
/// A search for whatever stops a body: everything solid, even if only from one side, except enemies and shots.
ObstacleSearch SearchForSolid(Side direction, float distance = -1,
                              CollideAgainst against = CollideAgainst::TilesAndSprites);

/// How far below the box the ground is, if any is that near.
std::optional<float> FindGround(const Box& bounds, CollideAgainst against, float searchDistance = -1);

/// Moves an object up to what is in its way. True when it went the whole distance with room to spare.
bool Move(Object& object, const Box& bounds, Side moveDirection, float distance, CollideAgainst collideAgainst,
          bool ignoreSolidBlockEmptySprites);

/// The same for a body that stays within `limits`: false also when it has reached their edge.
bool MoveWithin(const Box& limits, Object& object, const Box& bounds, Side moveDirection, float distance,
                CollideAgainst collideAgainst);

/// Whether an axis-aligned segment is clear.
bool CheckLineSegment(Vector3 start, Vector3 end, const TileMapList& tileMaps, const SpriteList& sprites,
                      const SpriteList* ignoreSprites, Obstacle& obstacle);

// Ranges across the axis of motion: `projectX` for a motion along x. Touching counts.
bool DoSegmentsIntersect(float a0, float a1, float b0, float b1);
bool DoProjectedBoundsIntersect(const Box& bounds0, const Box& bounds1, bool projectX);
bool DoProjectedBoundsIntersectSegment(const Box& bounds, Vector3 start, Vector3 end, bool projectX);
bool DoProjectedBoundsSpanPoint(Vector3 point, const Box& bounds, bool projectX);
/// Whether two boxes overlap. Touching does not count.
bool BoxAgainstBoxCollision(Vector2 center0, Vector2 size0, Vector2 center1, Vector2 size1);
/// The gap between two boxes along one axis; negative when they overlap there.
float FindDistanceBetweenBounds(const Box& bounds0, const Box& bounds1, bool horizontal);

Vector3 AlignedToPixel(Vector3 point);
Vector3 AlignedToGrid(Vector3 point, float gridSize);

}  // namespace Collision
