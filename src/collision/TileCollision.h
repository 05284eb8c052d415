#pragma once
#include "collision/Obstacle.h"
#include "engine/graphics/Unseen.h"

/// Queries about the level's tile maps: which tile a box would meet, what it stands in, how slopes continue.
/// Collision reads layer 0. "No tile" is always the index (-1, -1).
namespace TileCollision {

using engine::TileMap;

inline constexpr float tileSideLength = 0.4f;
inline constexpr int solidLayerIndex = 0, visibleTrackLayerIndex = 1, invisibleTrackLayerIndex = 2;
inline constexpr std::array TrackLayerIndices{1, 2};
inline constexpr std::array TrackLayerIndicesVisible{1}, TrackLayerIndicesInvisible{2};

// Cells
Point GetTileIndex(Vector3 position, const TileMap& tileMap);
Box GetTileBounds(Point index, const TileMap& tileMap);
int GetTileId(Point index, const TileMap& tileMap, int layer = solidLayerIndex);  // -1: empty or off the map
bool IsIndexInsideTileMap(Point index, const TileMap& tileMap);
bool ExitedTileMap(Point index, Side advanceDirection, const TileMap& tileMap);
int FindDistanceBetweenTileIndices(Point a, Point b);
/// Outlines the cell, for people who build stages.
void DrawTile(Point index, const TileMap& tileMap, engine::Marks& marks);
/// The distance from the box's edge to the next cell.
float DistanceToTileBoundary(const Box& box, Side side, const TileMap& tileMap);
/// Returns null off the map and for empty cells.
const TileColliderInfo* FindInfo(Point index, const TileMap& tileMap);
bool IsTotallySolidTile(Point index, const TileMap& tileMap);
bool IsEnemyWalkableTile(Point index, const TileMap& tileMap);
bool HasAtLeastOneSolidSideTile(Point index, const TileMap& tileMap);
bool CanTileSquashMainCharacter(Point index, const TileMap& tileMap);
bool IsSlopeTile(Point index, const TileMap& tileMap);

// Boxes and points. The first match in the order of rows upwards is reported.
bool CheckIntersectsSolidTile(const Box& box, bool considerPartiallySolidToBeSolid, bool considerSlopeTilesToBeSolid,
                              const TileMap& tileMap);
bool CheckIntersectsSolidTile(const Box& box, bool considerPartiallySolidToBeSolid, bool considerSlopeTilesToBeSolid,
                              const TileMapList& tileMaps);
bool CheckIntersectsHurtsTouchTile(const Box& box, const TileMap& tileMap, Point& iTile, TileColliderInfo& info);
bool CheckIntersectsHurtsTouchTile(const Box& box, const TileMapList& tileMaps, Point& iTile, int& iTileMap,
                                   TileColliderInfo& info);
bool CheckIntersectsSlopeTile(const Box& box, const TileMap& tileMap, Point& iTile, TileColliderInfo& info);
bool CheckIntersectsEnemyNonWalkableTile(const Box& box, const TileMap& tileMap, Point& iTile, TileColliderInfo& info);
bool IsInsideTileWithAtLeastOneSolidSide(Vector3 point, const TileMap& tileMap, Point& iTile);
bool IsInsideTileWithAtLeastOneSolidSide(Vector3 point, const TileMapList& tileMaps, Point& iTile, TileMap*& tileMap);

/// Whether an axis-aligned segment is clear of tiles; else the tile and the distance to it.
bool CheckLineSegment(Vector3 start, Vector3 end, const TileMap& tileMap, Point& iTile, float& distance);
bool CheckLineSegment(Vector3 start, Vector3 end, const TileMapList& tileMaps, Point& iTile, int& iTileMap,
                      float& distance);

// Liquids
bool IsLiquidTileFx(TileFxNames name);
TileFxNames GetOverlappingFxTile(const Box& box, const TileMapList& tileMaps, bool checkingIfStillOverlapping);
bool IsSameTileFxElement(TileFxNames a, TileFxNames b);  // only for two different names

/// Whether a new tile beats an old one by a property that only one of them has. With `keepGoing` none does: the next
/// property decides.
bool KeepNewTile(bool newProperty, bool oldProperty, bool& keepGoing);
/// The first tile that a box meets when it moves in one direction.
bool FindClosestTileInDirection(const Box& box, const Collision::ObstacleSearch& search, Collision::Obstacle& closest);

// Slopes: straight from `slope1` at the left edge to `slope0` at the right one
float GetSlopeTileSideHeight(const TileColliderInfo& info, Side side);  // pixels
Side GetSlopeTileLowerSide(const TileColliderInfo& info);
float GetTileSideNormalizedLength(Side side, const TileColliderInfo& info);
float GetTileTop(Vector3 point, Point index, const TileMap& tileMap);  // world height under that point
float GetTileTop(float normalizedPosition, Point index, const TileMap& tileMap);
Vector3 GetSlopeTileCornerPosition(Corner corner, const TileColliderInfo& info, const Box& tile);
float GetDisplacementToTileEdge(Vector3 point, Side tileSide, Point index, const TileMap& tileMap);
/// The slope that carries a foot in that cell: it may be a row below. Without one, the cell itself.
Point FindFloorSlopeTile(Point index, const TileMap& tileMap);
/// The cell in which the floor goes on beyond this one.
Point FindNextTileIndex(bool movingRight, Point index, const TileMap& tileMap);
Point FindNextTileIndexProjectDown(bool movingRight, Point index, const TileMap& tileMap);
bool IsTileSidePeak(Point index, Side side, const TileMap& tileMap);
/// Whether the floor goes on beyond that side.
bool IsTileContinuous(Side side, Point index, const TileMap& tileMap);

}  // namespace TileCollision
