#include "collision/TileCollision.h"

#include "collision/SpriteCollision.h"
#include "kit/ExtensionMethods.h"
#include "kit/Logging.h"

namespace TileCollision {

using engine::unitsPerPixel;
using ExtensionMethods::Get, ExtensionMethods::GetEdgeCoordinate;

// Cells

Point GetTileIndex(Vector3 position, const TileMap& tileMap) {
  Vector2 cell = tileMap.FractionalCellAt(position);
  auto index = [](float value) { return static_cast<int>(value) - (value < 0 ? 1 : 0); };
  return {index(cell.x), index(cell.y)};
}

Box GetTileBounds(Point index, const TileMap& tileMap) {
  return {tileMap.object().Position() + Vector3(index) * tileSideLength, {tileSideLength, tileSideLength, 50}};
}

bool IsIndexInsideTileMap(Point index, const TileMap& tileMap) {
  return index.x >= 0 && index.y >= 0 && index.x < tileMap.Width() && index.y < tileMap.Height();
}

int GetTileId(Point index, const TileMap& tileMap, int layer) { return tileMap.Tile(index.x, index.y, layer); }

bool ExitedTileMap(Point index, Side direction, const TileMap& tileMap) {
  if (direction == Side::Right) return index.x >= tileMap.Width();
  if (direction == Side::Left) return index.x < 0;
  if (direction == Side::Top) return index.y >= tileMap.Height();
  if (direction == Side::Bottom) return index.y < 0;
  Logging::LogError("unexpected direction");
  return false;
}

void DrawTile(Point index, const TileMap& tileMap, engine::Marks& marks) {
  marks.Outline(GetTileBounds(index, tileMap));
}

float DistanceToTileBoundary(const Box& box, Side side, const TileMap& tileMap) {
  float start = Get(tileMap.object().Position(), side) - tileSideLength / 2;
  float beyond = engine::Repeat(GetEdgeCoordinate(box, side) - start, tileSideLength);
  return side.IsPositive() ? tileSideLength - beyond : beyond;
}

int FindDistanceBetweenTileIndices(Point a, Point b) {
  if (a.x != b.x && a.y != b.y) Logging::LogError("can only calculate distance horizontally or vertically");
  return a.y == b.y ? std::abs(a.x - b.x) : std::abs(a.y - b.y);
}

const TileColliderInfo* FindInfo(Point index, const TileMap& tileMap) {
  int id = GetTileId(index, tileMap);
  return id < 0 ? nullptr : &GetTileColliderInfo(id);
}

bool IsTotallySolidTile(Point index, const TileMap& tileMap) {
  auto* info = FindInfo(index, tileMap);
  return info && info->IsTotallySolid();
}
bool IsEnemyWalkableTile(Point index, const TileMap& tileMap) {
  auto* info = FindInfo(index, tileMap);
  return info && info->isEnemyWalkable;
}
bool HasAtLeastOneSolidSideTile(Point index, const TileMap& tileMap) {
  auto* info = FindInfo(index, tileMap);
  return info && info->HasAtLeastOneSolidSide();
}
bool CanTileSquashMainCharacter(Point index, const TileMap& tileMap) {
  auto* info = FindInfo(index, tileMap);
  return info && info->canSquashMainCharacter;
}
bool IsSlopeTile(Point index, const TileMap& tileMap) {
  auto* info = FindInfo(index, tileMap);
  return info && info->isSlope;
}

// Boxes and points

namespace {

/// The first tile under the box for which the condition holds.
template <class Condition>
const TileColliderInfo* FindInBox(const Box& box, const TileMap& tileMap, Condition condition, Point& iTile) {
  Point low = GetTileIndex(box.Min(), tileMap), high = GetTileIndex(box.Max(), tileMap);
  for (int y = std::max(low.y, 0); y <= std::min(high.y, tileMap.Height() - 1); ++y)
    for (int x = std::max(low.x, 0); x <= std::min(high.x, tileMap.Width() - 1); ++x)
      if (const TileColliderInfo* info = FindInfo({x, y}, tileMap); info && condition(*info)) {
        iTile = {x, y};
        return info;
      }
  iTile = Point::none;
  return nullptr;
}

template <class Condition>
bool CheckBox(const Box& box, const TileMap& tileMap, Condition condition, Point& iTile, TileColliderInfo& found) {
  const TileColliderInfo* info = FindInBox(box, tileMap, condition, iTile);
  found = info ? *info : TileColliderInfo();
  return info != nullptr;
}

}  // namespace

bool CheckIntersectsSolidTile(const Box& box, bool partially, bool slopes, const TileMap& tileMap) {
  Point iTile;
  return FindInBox(
      box, tileMap, [&](const auto& info) { return info.IsTileSolid(partially) && (slopes || !info.isSlope); }, iTile);
}

bool CheckIntersectsSolidTile(const Box& box, bool partially, bool slopes, const TileMapList& tileMaps) {
  return std::any_of(tileMaps.begin(), tileMaps.end(), [&](const auto& tileMap) {
    return tileMap && CheckIntersectsSolidTile(box, partially, slopes, *tileMap);
  });
}

bool CheckIntersectsHurtsTouchTile(const Box& box, const TileMap& tileMap, Point& iTile, TileColliderInfo& info) {
  return CheckBox(
      box, tileMap, [](const auto& tile) { return tile.HasAtLeaseOneHurtsTouchSide(); }, iTile, info);
}

bool CheckIntersectsHurtsTouchTile(const Box& box, const TileMapList& tileMaps, Point& iTile, int& iTileMap,
                                   TileColliderInfo& info) {
  for (iTileMap = 0; iTileMap < static_cast<int>(tileMaps.size()); ++iTileMap)
    if (const auto& tileMap = tileMaps[static_cast<size_t>(iTileMap)];
        tileMap && CheckIntersectsHurtsTouchTile(box, *tileMap, iTile, info))
      return true;
  iTile = Point::none;
  iTileMap = -1;
  return false;
}

bool CheckIntersectsSlopeTile(const Box& box, const TileMap& tileMap, Point& iTile, TileColliderInfo& info) {
  return CheckBox(
      box, tileMap, [](const auto& tile) { return tile.isSlope; }, iTile, info);
}

bool CheckIntersectsEnemyNonWalkableTile(const Box& box, const TileMap& tileMap, Point& iTile, TileColliderInfo& info) {
  return CheckBox(
      box, tileMap, [](const auto& tile) { return !tile.isEnemyWalkable; }, iTile, info);
}

bool IsInsideTileWithAtLeastOneSolidSide(Vector3 point, const TileMap& tileMap, Point& iTile) {
  iTile = GetTileIndex(point, tileMap);
  if (HasAtLeastOneSolidSideTile(iTile, tileMap)) return true;
  iTile = Point::none;
  return false;
}

bool IsInsideTileWithAtLeastOneSolidSide(Vector3 point, const TileMapList& tileMaps, Point& iTile, TileMap*& found) {
  for (const auto& tileMap : tileMaps)
    if (tileMap && IsInsideTileWithAtLeastOneSolidSide(point, *tileMap, iTile)) {
      found = tileMap;
      return true;
    }
  iTile = Point::none;
  found = nullptr;
  return false;
}

bool CheckLineSegment(Vector3 start, Vector3 end, const TileMap& tileMap, Point& iTile, float& distance) {
  iTile = Point::none;
  distance = 0;
  Vector3 segment = end - start;
  if (segment.x != 0 && segment.y != 0) {
    Logging::LogError("segment should be either horizontal or vertical");
    return true;
  }
  if (segment.x == 0 && segment.y == 0) {
    Logging::LogError("segment should have non-zero length");
    return true;
  }
  Side direction = Side::FromVector(segment);
  Point last = GetTileIndex(end, tileMap) + direction.ToIncrement();
  for (Point index = GetTileIndex(start, tileMap); index != last && !ExitedTileMap(index, direction, tileMap);
       index = index + direction.ToIncrement())
    if (HasAtLeastOneSolidSideTile(index, tileMap)) {
      iTile = index;
      distance =
          std::abs(GetEdgeCoordinate(GetTileBounds(index, tileMap), direction.Inverted()) - Get(start, direction));
      return false;
    }
  return true;
}

bool CheckLineSegment(Vector3 start, Vector3 end, const TileMapList& tileMaps, Point& iTile, int& iTileMap,
                      float& distance) {
  iTile = Point::none;
  iTileMap = -1;
  distance = 0;
  for (size_t i = 0; i < tileMaps.size(); ++i) {
    Point index;
    float newDistance;
    if (!tileMaps[i] || CheckLineSegment(start, end, *tileMaps[i], index, newDistance)) continue;
    if (iTileMap >= 0 && newDistance >= distance) continue;
    iTile = index;
    iTileMap = static_cast<int>(i);
    distance = newDistance;
  }
  return iTileMap < 0;
}

// Liquids

bool IsLiquidTileFx(TileFxNames name) { return name != TileFxNames::None; }

TileFxNames GetOverlappingFxTile(const Box& box, const TileMapList& tileMaps, bool checkingIfStillOverlapping) {
  Point iTile;
  const Box& searched =
      checkingIfStillOverlapping ? SpriteCollision::EnlargedBoundsToCheckIfStillOverlapping(box) : box;
  auto isLiquid = [](const TileColliderInfo& tile) { return IsLiquidTileFx(tile.tileFxName); };
  for (const auto& tileMap : tileMaps)
    if (auto* info = tileMap ? FindInBox(searched, *tileMap, isLiquid, iTile) : nullptr) return info->tileFxName;
  return TileFxNames::None;
}

bool IsSameTileFxElement(TileFxNames a, TileFxNames b) {
  auto element = [](TileFxNames name) { return (static_cast<int>(name) + 1) / 2; };  // water 1, lava 2
  return a != b && a != TileFxNames::None && element(a) == element(b);
}

// The search in one direction

namespace {

using Collision::Obstacle, Collision::ObstacleSearch, Collision::SearchPriority;

constexpr float rounding = 0.01f;  // of search distances

bool IsTileSolidWhileAdvancingInDirection(const TileColliderInfo& info, const ObstacleSearch& search) {
  Side face = search.searchDirection.Inverted();
  return info.IsSideSolid(face, search.considerPartiallySolidToBeSolid) ||
         (search.stopAtNonsolidHurtsTouchObstacles && info.IsSideHurtsTouch(face));
}

bool IsSlopeThatRises(Side direction, Point index, const TileMap& tileMap) {
  const TileColliderInfo* info = FindInfo(index, tileMap);
  return info && info->isSlope && GetSlopeTileLowerSide(*info) == direction.Inverted();
}

/// Whether the solid tiles before this one begin with a slope up to them. At the foot of a slope, a tile is a wall.
bool IsConnectedToSlopeTile(Side direction, Point index, const TileMap& tileMap) {
  do index = index - direction.ToIncrement();
  while (HasAtLeastOneSolidSideTile(index, tileMap) && !IsSlopeTile(index, tileMap));
  return IsSlopeThatRises(direction, index, tileMap);
}

/// Whether a tile ahead is no obstacle, because it is a slope or the floor behind one.
bool CanWalkOnto(const TileColliderInfo& info, Side direction, const Box& box, Point index, const TileMap& tileMap) {
  float foot = box.Min().y, bottom = GetTileBounds(index, tileMap).Min().y;
  Point before = index - direction.ToIncrement();
  if (foot < bottom && !IsSlopeThatRises(direction, before - Point{0, 1}, tileMap)) return false;  // out of reach
  if (info.isSlope) {
    float entry = bottom + GetSlopeTileSideHeight(info, direction.Inverted()) * unitsPerPixel;
    if (foot >= entry + 0.005f || IsSlopeThatRises(direction, index, tileMap)) return true;
  }
  return IsConnectedToSlopeTile(direction, index, tileMap);
}

bool IsIgnored(const ObstacleSearch& search, const TileColliderInfo& info, Point index, const TileMap& tileMap) {
  if (info.physicsSpriteOnly && search.ignorePhysicsSpriteOnlyTiles) return true;
  return search.ignoreTiles &&
         std::any_of(search.ignoreTiles->begin(), search.ignoreTiles->end(),
                     [&](const Tile& tile) { return tile.index == index && tile.tileMap == &tileMap; });
}

/// Along one column or row, from the cell in which the box's edge lies.
const TileColliderInfo* SearchLine(const ObstacleSearch& search, const Box& box, const TileMap& tileMap, Point& index) {
  Side direction = search.searchDirection;
  float reach = search.searchDistance == -1 ? std::numeric_limits<float>::max() : search.searchDistance + rounding;
  if (ExitedTileMap(index, direction, tileMap)) return nullptr;
  if (direction != Side::Bottom || !IsSlopeTile(index, tileMap)) index = index + direction.ToIncrement();

  for (float travelled = 0; travelled <= reach && !ExitedTileMap(index, direction, tileMap);
       index = index + direction.ToIncrement(), travelled += tileSideLength) {
    const TileColliderInfo* info = FindInfo(index, tileMap);
    if (!info) continue;
    if (search.canMoveHorizontallyThroughUphillSlopeTiles && direction.IsVertical() &&
        CanWalkOnto(*info, direction, box, index, tileMap))
      return nullptr;
    if (IsIgnored(search, *info, index, tileMap)) continue;
    if (IsTileSolidWhileAdvancingInDirection(*info, search) == search.searchForSolidTile ||
        (search.considerNonSolidFxTilesToBeSolid && info->tileFxName != TileFxNames::None))
      return info;
  }
  return nullptr;
}

float FindDistanceBetweenTileAndBounds(Side direction, const Box& box, Point index, const TileColliderInfo& info,
                                       const TileMap& tileMap) {
  Box tile = GetTileBounds(index, tileMap);
  float edge = GetEdgeCoordinate(box, direction), face = GetEdgeCoordinate(tile, direction.Inverted());
  if (direction == Side::Bottom && info.isSlope) {  // under the foot that touches first
    float foot = GetSlopeTileLowerSide(info) == Side::Left ? box.Max().x : box.Min().x;
    float height = Lerp(info.slope1, info.slope0, (foot - tile.Min().x) / tile.Size().x);
    face -= (8 - height) * unitsPerPixel;
  }
  return direction.IsPositive() ? face - edge : edge - face;
}

/// Above 0 when only the new tile has what the search prefers, below 0 when only the old one has.
int Preference(Side face, const TileColliderInfo& oldInfo, const TileColliderInfo& newInfo, SearchPriority priority) {
  if (priority == SearchPriority::PreferCanSquashMainCharacter)
    return newInfo.canSquashMainCharacter - oldInfo.canSquashMainCharacter;
  int stun = newInfo.stunBottom - oldInfo.stunBottom;
  if (priority == SearchPriority::PreferStunBottomOverHurtsTouch && stun != 0) return stun;
  return newInfo.IsSideHurtsTouch(face) - oldInfo.IsSideHurtsTouch(face);
}

bool KeepNewTile(const ObstacleSearch& search, const Obstacle& old, float newDistance,
                 const TileColliderInfo& newInfo) {
  const TileColliderInfo& oldInfo = old.tileColliderInfo;
  Side direction = search.searchDirection;
  if (newDistance != old.distance) return newDistance < old.distance;
  if (direction == Side::Bottom && newInfo.isSlope != oldInfo.isSlope) return oldInfo.isSlope;
  if (int preference = Preference(direction.Inverted(), oldInfo, newInfo, search.searchPriority); preference != 0)
    return preference > 0;
  return newInfo.tileFxName != TileFxNames::None || oldInfo.tileFxName == TileFxNames::None;
}

/// From all cells along the box's leading edge. Of equal tiles the last counts.
void SearchTileMap(const Box& box, const ObstacleSearch& search, TileMap& tileMap, Obstacle& closest) {
  Side direction = search.searchDirection;
  Vector3 min = box.Min(), max = box.Max();
  Vector3 from{direction == Side::Right ? max.x : min.x, direction == Side::Bottom ? min.y : max.y, 0};
  Vector3 to{direction == Side::Left ? min.x : max.x, direction == Side::Top ? max.y : min.y, 0};
  Point first = GetTileIndex(from, tileMap), last = GetTileIndex(to, tileMap);
  Point step = direction.IsVertical() ? Point{0, -1} : Point{1, 0};
  for (Point start = first; start.x <= last.x && start.y >= last.y; start = start + step) {
    Point index = start;
    const TileColliderInfo* info = SearchLine(search, box, tileMap, index);
    if (!info) continue;
    float distance = FindDistanceBetweenTileAndBounds(direction, box, index, *info, tileMap);
    if (!closest.tileObstacle || KeepNewTile(search, closest, distance, *info))
      closest = {true, index, &tileMap, *info, nullptr, distance};
  }
}

}  // namespace

bool KeepNewTile(bool newProperty, bool oldProperty, bool& keepGoing) {
  keepGoing = newProperty == oldProperty;
  return newProperty && !oldProperty;
}

bool FindClosestTileInDirection(const Box& box, const ObstacleSearch& search, Obstacle& closest) {
  if (search.searchPriority == SearchPriority::PreferStunBottomOverHurtsTouch && search.searchDirection != Side::Top)
    Logging::LogError("should only prefer stun bottom over hurts touch tiles when searching upwards");
  closest = {};
  if (search.searchDistance != -1 && search.searchDistance + rounding < 0) {
    Logging::LogError("search distance should be positive or -1: " + std::to_string(search.searchDistance));
    return false;
  }
  for (const auto& tileMap : *search.tileMaps)
    if (tileMap) SearchTileMap(box, search, *tileMap, closest);
  return closest.tileObstacle;
}

}  // namespace TileCollision
