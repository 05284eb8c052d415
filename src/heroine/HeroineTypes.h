#pragma once
#include "collision/TileColliderInfo.h"

class Sprite;

/// How a new life or a teleport places her.
enum class RespawnTypes {
  RespawnToOnTheFloorAppearing,  // a new life after a death
  RespawnOnTheFloorStandingStill,
  RespawnUnnoticeable  // moved without any visible sign
};
enum class Powerups { Nothing, PearlMagnet, BouncyBoots, FloatyBoots };

/// A tile that she touched, and the face that she met.
struct BoxAgainstTileCollisionInfo {
  Point iTile;
  Side tileSide;
  TileCollision::TileColliderInfo tileColliderInfo;
  engine::TileMap* tileMap;
};
/// A sprite that she touched, and the face that she met.
struct BoxAgainstSpriteCollisionInfo {
  Sprite& sprite;
  Side spriteSide;
};
