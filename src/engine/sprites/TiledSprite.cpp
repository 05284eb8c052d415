#include "engine/sprites/TiledSprite.h"

#include "engine/sprites/BoxCollider.h"

namespace engine {

void TiledSprite::Describe(Fields& fields) {
  Sprite::Describe(fields);
  MEMBERS(fields, size, anchor, sizesCollider);
}

void TiledSprite::SetSize(Vector2 pixels) {
  size = glm::max(pixels, Vector2(1));
  auto* collider = sizesCollider ? object().Get<BoxCollider>() : nullptr;
  if (!collider) return;
  collider->offset = Area().Center();
  collider->size = Area().size;
}

Rect TiledSprite::Area() const {
  Vector2 units = size * unitsPerPixel;
  return {-units * Share(anchor), units};
}

Box TiledSprite::LocalBounds() const { return Scaled({Vector3(Area().Center(), 0), Vector3(Area().size, 0)}); }

void TiledSprite::Draw(Painter& painter) const {
  const SpriteDefinition* shown = Definition();
  if (!shown) return;
  Rect area = Area();
  Vector2 piece = Flat(shown->bounds.Size());
  if (piece.x <= 0 || piece.y <= 0) return;
  // Whole pieces start at the anchored edge; the last one is cut.
  bool fromTop = Share(anchor).y == 1, fromRight = Share(anchor).x == 1;
  for (float y = 0; y < area.size.y - 1e-4f; y += piece.y)
    for (float x = 0; x < area.size.x - 1e-4f; x += piece.x) {
      Vector2 part = glm::min(piece, area.size - Vector2(x, y)), share = part / piece;
      Vector2 start{fromRight ? area.size.x - x - part.x : x, fromTop ? area.size.y - y - part.y : y};
      if (part == piece)
        DrawWhole(painter, {area.min + start, part});
      else
        DrawPart(painter, {area.min + start, part}, {{fromRight ? 1 - share.x : 0, fromTop ? 1 - share.y : 0}, share});
    }
}

}  // namespace engine
