#include "engine/sprites/ClippedSprite.h"

namespace engine {

void ClippedSprite::Describe(Fields& fields) {
  Sprite::Describe(fields);
  MEMBERS(fields, region);
}

void ClippedSprite::Draw(Painter& painter) const {
  if (const SpriteDefinition* shown = Definition()) {
    Vector2 min = Flat(shown->bounds.Min()), size = Flat(shown->bounds.Size());
    DrawPart(painter, {min + size * region.min, size * region.size}, region);
  }
}

}  // namespace engine
