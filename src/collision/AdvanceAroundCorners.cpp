#include "collision/AdvanceAroundCorners.h"

#include "collision/Sprite.h"
#include "collision/TileCollision.h"
#include "kit/ExtensionMethods.h"
#include "kit/Logging.h"

using State = AdvanceAroundCorners::State;

namespace {

Side WalkedEdge(const State& at) { return at.floorSide.Inverted(); }

Box WalkedBox(const State& at) {
  if (!at.isWalkingOnTile) return at.walkingOnSprite ? at.walkingOnSprite->Bounds() : Box({}, Vector3(1));
  return TileCollision::GetTileBounds(at.walkingOnTileIndex, *at.walkingOnTileMap);
}

/// The sides of slopes are shorter than a tile.
float WalkableShare(const State& at) {
  auto* info = TileCollision::FindInfo(at.walkingOnTileIndex, *at.walkingOnTileMap);
  return info ? TileCollision::GetTileSideNormalizedLength(WalkedEdge(at), *info) : 1;
}

bool IsNonWalkableTile(const State& at) {
  if (TileCollision::IsSlopeTile(at.walkingOnTileIndex, *at.walkingOnTileMap)) return !at.isSlopeTileWalkable;
  return !at.isEnemyNonWalkableTileWalkable &&
         !TileCollision::IsEnemyWalkableTile(at.walkingOnTileIndex, *at.walkingOnTileMap);
}

/// One advance, edge by edge.
struct Walk {
  State at;
  float distance;  // left to go, as a share of the walked edge
  bool hasMetCorner = false;

  void Go() {
    if (distance < 0) return Logging::LogError("distance should be positive or zero " + std::to_string(distance));
    constexpr int maxEdges = 50;
    constexpr float negligible = 0.001f;
    for (int edges = 0; distance > negligible; ++edges) {
      if (edges == maxEdges) return Logging::LogError("too many iterations");
      if (!(at.isWalkingOnTile ? PassTile() : PassSpriteEdge())) return;
    }
  }

 private:
  // This and `PassSpriteEdge` return true when there is more to go on the next edge.
  bool PassTile() {
    float walkable = WalkableShare(at), end = at.walkingOnNormalizedPosition + distance;
    at.walkingOnNormalizedPosition = end;
    if (end < walkable) return false;

    Side direction = AdvanceAroundCorners::CalculateMoveDirection(at.floorSide, at.isMovingClockwise);
    Point ahead = at.walkingOnTileIndex + direction.ToIncrement(), above = ahead + WalkedEdge(at).ToIncrement();
    bool isWall = TileCollision::HasAtLeastOneSolidSideTile(above, *at.walkingOnTileMap);
    bool isFloorEnd = !TileCollision::HasAtLeastOneSolidSideTile(ahead, *at.walkingOnTileMap);
    TurnCorner(isWall, isFloorEnd);
    if (isWall || !isFloorEnd) at.walkingOnTileIndex = isWall ? above : ahead;

    constexpr float mostOfATile = 0.995f;
    at.walkingOnNormalizedPosition = std::min(mostOfATile, end - walkable);
    float newWalkable = WalkableShare(at);
    if (newWalkable == 0) return false;
    if (at.floorSide == (at.isMovingClockwise ? Side::Left : Side::Right))
      at.walkingOnNormalizedPosition += 1 - newWalkable;
    return at.walkingOnNormalizedPosition >= walkable && GoOn(distance - walkable);
  }

  bool PassSpriteEdge() {
    float end = at.walkingOnNormalizedPosition + distance;
    at.walkingOnNormalizedPosition = end;
    if (end < 1) return false;
    Box box = WalkedBox(at);
    float length = ExtensionMethods::GetSideLength(box, WalkedEdge(at));
    at.walkingOnTileIndex = Point::none;
    TurnCorner(false, true);
    float ratio = length / ExtensionMethods::GetSideLength(box, WalkedEdge(at));
    at.walkingOnNormalizedPosition = (end - 1) * ratio;
    return GoOn((distance - 1) * ratio);
  }

  void TurnCorner(bool isWall, bool isFloorEnd) {
    if (!isWall && !isFloorEnd) return;
    hasMetCorner = true;
    at.floorSide = at.floorSide.Next(at.isMovingClockwise != isWall);
  }

  bool GoOn(float rest) {
    if (at.dontTurnCorners || rest <= 0) return false;
    at.walkingOnNormalizedPosition = 0;
    distance = rest;
    return true;
  }
};

}  // namespace

void AdvanceAroundCorners::Start(Vector3 position, const State& surface) {
  state = surface;
  float place = ExtensionMethods::GetEdgeNormalizedCoordinate(WalkedBox(state), WalkedEdge(state), position,
                                                              state.isMovingClockwise);
  state.walkingOnNormalizedPosition = Clamp01(place);
  if (place != state.walkingOnNormalizedPosition)
    Logging::LogWarning("position seems to be outside the tile/sprite that we were told it was on: " +
                        std::to_string(place) + " (can happen from time to time)");
}

void AdvanceAroundCorners::Advance(float distance) {
  Walk walk{state, ExtensionMethods::GetEdgeNormalizedDistance(WalkedBox(state), WalkedEdge(state), distance)};
  walk.Go();
  bool isBarred = state.isWalkingOnTile && IsNonWalkableTile(walk.at);
  if (isBarred || (state.dontTurnCorners && walk.hasMetCorner))
    SetMovingClockwise(!state.isMovingClockwise);
  else
    state = walk.at;
}

void AdvanceAroundCorners::SetMovingClockwise(bool clockwise) {
  if (clockwise == state.isMovingClockwise) return;
  state.isMovingClockwise = clockwise;
  state.walkingOnNormalizedPosition = 1 - state.walkingOnNormalizedPosition;
}

Vector3 AdvanceAroundCorners::Position() const {
  return ExtensionMethods::GetWorldPositionFromEdgeNormalizedCoordinate(
      WalkedBox(state), state.walkingOnNormalizedPosition, WalkedEdge(state), state.isMovingClockwise);
}

Side AdvanceAroundCorners::CalculateMoveDirection(Side floorSide, bool isMovingClockwise) {
  return floorSide.Next(!isMovingClockwise);
}
