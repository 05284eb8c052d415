#pragma once
#include "collision/Collision.h"

namespace Collision {

/// Projects a caster's lower edge straight down and lays strips of shadow on what accepts them, also further down
/// where the edge hangs over a drop.
void DrawShadows(const Box& bounds, float extendDistance, bool isCastingFromMainCharacter, const TileMapList& tileMaps,
                 const SpriteList& sprites, const Sprite* ignoreSprite, float startHeight, int iterationCount);

}  // namespace Collision
