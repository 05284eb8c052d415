#include "collision/TileCollision.h"
#include "kit/ExtensionMethods.h"
#include "kit/Logging.h"

namespace TileCollision {

using engine::unitsPerPixel;

namespace {

constexpr float fullHeight = 8;

/// Whether the tile is a slope with that height at that side.
bool EndsAt(float height, Side side, Point index, const TileMap& tileMap) {
  const TileColliderInfo* info = FindInfo(index, tileMap);
  return info && info->isSlope && GetSlopeTileSideHeight(*info, side) == height;
}

bool CheckSlope(const TileColliderInfo& info) {
  if (!info.isSlope) Logging::LogError("not a slope tile");
  return info.isSlope;
}

}  // namespace

float GetSlopeTileSideHeight(const TileColliderInfo& info, Side side) {
  if (!CheckSlope(info)) return -1;
  if (side == Side::Right) return info.slope0;
  if (side == Side::Left) return info.slope1;
  Logging::LogError("unexpected side");
  return -1;
}

Side GetSlopeTileLowerSide(const TileColliderInfo& info) {
  if (!CheckSlope(info)) return Side::Invalid;
  return info.slope0 < info.slope1 ? Side::Right : Side::Left;
}

float GetTileSideNormalizedLength(Side side, const TileColliderInfo& info) {
  return info.isSlope && side.IsVertical() ? GetSlopeTileSideHeight(info, side) / fullHeight : 1;
}

float GetTileTop(Vector3 point, Point index, const TileMap& tileMap) {
  Box tile = GetTileBounds(index, tileMap);
  return GetTileTop((point.x - tile.Min().x) / tile.Size().x, index, tileMap);
}

float GetTileTop(float normalizedPosition, Point index, const TileMap& tileMap) {
  const TileColliderInfo* info = FindInfo(index, tileMap);
  if (!info || !info->isSlope) return tileMap.CellPosition(index.x, index.y).y + tileSideLength;
  return GetTileBounds(index, tileMap).Min().y + Lerp(info->slope1, info->slope0, normalizedPosition) * unitsPerPixel;
}

Vector3 GetSlopeTileCornerPosition(Corner corner, const TileColliderInfo& info, const Box& tile) {
  if (!info.isSlope) {
    Logging::LogError("slope tile expected");
    return {};
  }
  Vector3 min = tile.Min(), max = tile.Max();
  if (corner == Corner::BottomLeft) return min;
  if (corner == Corner::BottomRight) return {max.x, min.y, tile.center.z};
  if (corner == Corner::TopLeft) return {min.x, min.y + info.slope1 * unitsPerPixel, tile.center.z};
  if (corner == Corner::TopRight) return {max.x, min.y + info.slope0 * unitsPerPixel, tile.center.z};
  Logging::LogError("unexpected corner");
  return {};
}

float GetDisplacementToTileEdge(Vector3 point, Side tileSide, Point index, const TileMap& tileMap) {
  return ExtensionMethods::GetEdgeCoordinate(GetTileBounds(index, tileMap), tileSide) -
         ExtensionMethods::Get(point, tileSide);
}

Point FindFloorSlopeTile(Point index, const TileMap& tileMap) {
  Point below = index - Point{0, 1};
  return !IsSlopeTile(index, tileMap) && IsSlopeTile(below, tileMap) ? below : index;
}

Point FindNextTileIndex(bool movingRight, Point index, const TileMap& tileMap) {
  Side side = movingRight ? Side::Right : Side::Left;
  Point next = index + side.ToIncrement();
  bool leadsUp = EndsAt(fullHeight, side, index, tileMap) && !IsSlopeTile(next, tileMap);
  return leadsUp ? next + Point{0, 1} : next;
}

Point FindNextTileIndexProjectDown(bool movingRight, Point index, const TileMap& tileMap) {
  Side side = movingRight ? Side::Right : Side::Left;
  Point next = index + side.ToIncrement();
  bool leadsDown = EndsAt(0, side, index, tileMap) && !IsSlopeTile(next, tileMap);
  return leadsDown ? next - Point{0, 1} : FindNextTileIndex(movingRight, index, tileMap);
}

bool IsTileSidePeak(Point index, Side side, const TileMap& tileMap) {
  const TileColliderInfo* info = FindInfo(index, tileMap);
  if (!info || !info->isSlope || GetSlopeTileLowerSide(*info) == side) return false;
  const TileColliderInfo* next = FindInfo(index + side.ToIncrement(), tileMap);
  return next && next->isSlope && GetSlopeTileLowerSide(*next) == side;
}

bool IsTileContinuous(Side side, Point index, const TileMap& tileMap) {
  constexpr Point up{0, 1};
  Point next = index + side.ToIncrement();
  auto isEmpty = [&](Point cell) { return !FindInfo(cell, tileMap); };
  if (IsSlopeTile(index, tileMap))
    return !isEmpty(next) || (EndsAt(0, side, index, tileMap) && !isEmpty(next - up)) ||
           (EndsAt(fullHeight, side, index, tileMap) && !isEmpty(next + up));
  if (!isEmpty(index + up)) return true;
  if (isEmpty(next)) return false;
  if (IsSlopeTile(next, tileMap)) return EndsAt(fullHeight, side.Inverted(), next, tileMap);
  return isEmpty(next + up) || EndsAt(0, side.Inverted(), next + up, tileMap);
}

}  // namespace TileCollision
