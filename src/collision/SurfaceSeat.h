#pragma once
#include "collision/Sprite.h"

/// Holds a thing to the surface beside it. The surface is looked for once; if it is a moving sprite, the thing rides
/// along.
class SurfaceSeat {
 public:
  struct Found {
    Sprite* sprite = nullptr;  // or a tile of that map
    engine::TileMap* tileMap = nullptr;
    float distance = 0;
  };
  /// Looks from the box towards one side: for ground, `Side::Bottom`. `place` is the point that will ride.
  std::optional<Found> Find(const Box& from, Side towards, Vector3 place,
                            const SpriteList& sprites = Sprite::solidSprites);

  bool IsRiding() const { return sprite; }
  Vector3 Place() const;  // of the point, on the sprite's edge
  void Clear() { sprite = nullptr; }

 private:
  Ref<Sprite> sprite;
  Side edge = Side::Invalid;
  float edgeCoordinate = -1;  // 0 to 1
};
