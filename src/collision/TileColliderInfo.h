#pragma once
#include <array>
#include <string_view>

#include "collision/CollisionTypes.h"
#include "collision/SolidSides.h"
#include "engine/tilemaps/TileMap.h"

namespace TileCollision {

enum class TileFxNames { None, Water, Waterfall, Lava, Lavafall };
enum class TileTrackTypes { NoTrack, Straight, Curved };

/// How tiles that show a given sprite behave when touched, read from the sprite's tile-info text.
struct TileColliderInfo : SolidSides {
  bool isValid = false;
  std::array<bool, 4> hurtsTouch{};  // by side
  bool stunBottom = false;
  bool canSquashMainCharacter = false;
  bool isSlope = false;
  float slope0 = 0;  // height at the right edge, 0 to 8 pixels
  float slope1 = 0;  // at the left edge
  Vector3 slopeNormal;
  bool isEnemyWalkable = false;
  Collision::StepSounds stepSound = Collision::StepSounds::Stone;
  Collision::ReceiveFloorShadowOptions receiveFloorShadowOption = Collision::ReceiveFloorShadowOptions::FromNothing;
  Collision::FloorShadowTypes floorShadowType = Collision::FloorShadowTypes::Invisible;
  TileTrackTypes trackType = TileTrackTypes::Straight;
  float curvedTrackRadius = -1;                                                      // units
  Point curvedTrackOffsetFromTrackCenter = Point::none;                              // pixels
  float curvedTrackArcAngleStart = -1, curvedTrackArcAngleEnd = -1;                  // radians
  Point straightTrackPointStart = Point::none, straightTrackPointEnd = Point::none;  // pixels
  Vector3 straightTrackVector;
  TileFxNames tileFxName = TileFxNames::None;
  bool showLandingDust = true;
  bool physicsSpriteOnly = false;

  static const TileColliderInfo Default, Invalid;

  bool HasAtLeaseOneHurtsTouchSide() const { return hurtsTouch[0] || hurtsTouch[1] || hurtsTouch[2] || hurtsTouch[3]; }
  bool IsTileSolid(bool considerPartiallySolidToBeSolid = false) const {
    return considerPartiallySolidToBeSolid ? HasAtLeastOneSolidSide() : IsTotallySolid();
  }
  bool IsSideHurtsTouch(Side side) const;
  std::string ToString() const;  // for messages
  static Vector3 FindSlopeNormal(float slope0, float slope1);

  /// Keys and values like "solidtop:1 slope0:8"; other words are ignored. `sprite` is named in messages.
  static TileColliderInfo Read(std::string_view text, int sprite, Point placeInSheet = {});
};

/// One cell of one map.
struct Tile {
  Point index;
  Ref<engine::TileMap> tileMap;
};

// The table of the level's tiles, by sprite id. It is rebuilt for every scene.
void AddTileColliderInfo(const TileMapList& tileMaps);  // the last map whose name has no "ignore" decides
void ClearTileColliderInfo();
const TileColliderInfo& GetTileColliderInfo(int tileId);
bool HasTileColliderInfo(int tileId);
bool HasAtLeastOneSolidSide(int tileId);

}  // namespace TileCollision
