#pragma once
#include "collision/CollisionTypes.h"
#include "engine/maths/Box.h"
#include "kit/Side.h"

/// A point that crawls along the outline of solid tiles, or round the box of one sprite: over outer corners and up at
/// walls. Creatures that walk on any side own one, advance it, and place themselves by its state.
class AdvanceAroundCorners {
 public:
  /// What it walks on, and where. An owner may keep a copy, try a path, and go back to the copy.
  struct State {
    float walkingOnNormalizedPosition = 0;  // along the edge in the direction of travel, 0 to 1
    bool isWalkingOnTile = true;            // else on a sprite
    Point walkingOnTileIndex = Point::none;
    Ref<engine::TileMap> walkingOnTileMap;
    Ref<Sprite> walkingOnSprite;
    Side floorSide = Side::Bottom;  // the crawler's own side that touches; it walks on the opposite side of the tile
    bool isMovingClockwise = true;  // round what is solid
    bool isSlopeTileWalkable = false;
    bool isEnemyNonWalkableTileWalkable = false;
    bool dontTurnCorners = false;  // turns back there instead
  };

  /// The place along the edge follows from `position`.
  void Start(Vector3 position, const State& surface);
  void Advance(float distance);

  const State& GetState() const { return state; }
  void ResumeState(const State& saved) { state = saved; }
  void SetMovingClockwise(bool clockwise);
  /// Where it touches the surface now.
  Vector3 Position() const;

  static Side CalculateMoveDirection(Side floorSide, bool isMovingClockwise);

 private:
  State state;
};
