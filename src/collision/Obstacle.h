#pragma once
#include "collision/TileColliderInfo.h"

namespace Collision {

/// What a body counts as an obstacle, and where it looks for it.
struct ObstacleSearch {
  Side searchDirection;
  float searchDistance = -1;  // -1: without end
  CollideAgainst collideAgainst = CollideAgainst::TilesAndSprites;
  const TileMapList* tileMaps = nullptr;
  const SpriteList* sprites = nullptr;
  bool stopAtNonsolidHurtsTouchObstacles = false;
  SearchPriority searchPriority = SearchPriority::PreferHurtsTouchOverStunBottom;
  bool considerPartiallySolidToBeSolid = false;
  bool considerNonSolidFxTilesToBeSolid = false;
  bool canMoveHorizontallyThroughUphillSlopeTiles = false;
  const std::vector<TileCollision::Tile>* ignoreTiles = nullptr;
  const SpriteList* ignoreSprites = nullptr;
  bool ignorePhysicsSpriteOnlyTiles = true;
  bool ignoreSolidBlockEmptySprites = false;
  bool searchForSolidTile = true;    // else for the first tile that does not block
  bool findPassableSprites = false;  // those that are solid only at times
};

/// What was found: a tile or a sprite.
struct Obstacle {
  bool tileObstacle = false;
  Point iTile = Point::none;
  engine::TileMap* tileMap = nullptr;
  TileCollision::TileColliderInfo tileColliderInfo = TileCollision::TileColliderInfo::Default;  // of the tile
  Sprite* sprite = nullptr;
  bool CanSquash() const;
  float distance = -1;  // between the faces; -1, or -111.1 in a search of both kinds, when nothing was found
};

}  // namespace Collision
