#include "engine/sprites/TiledSprite.h"

#include "engine/graphics/Painter.h"
#include "engine/sprites/BoxCollider.h"

namespace engine {

void TiledSprite::Describe(Fields& fields) {
  Sprite::Describe(fields);
  MEMBERS(fields, size, anchor, sizesCollider, slidesOut);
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

namespace {

/// The part of a sprite's area that is in view, from its lower left corner, and a little more.
Rect FindSeen(const Rect& area, const Sprite& sprite, const Painter& painter) {
  Box seen = painter.ViewIn(sprite.object());
  Vector2 whole(sprite.flipX ? -sprite.scale.x : sprite.scale.x, sprite.scale.y), margin(unitsPerPixel);
  if (whole.x == 0 || whole.y == 0) return {{}, area.size};
  Vector2 a = Flat(seen.Min()) / whole, b = Flat(seen.Max()) / whole;
  return {glm::min(a, b) - area.min - margin, glm::abs(b - a) + margin * 2.0f};
}

}  // namespace

void TiledSprite::Draw(Painter& painter) const {
  const SpriteDefinition* shown = Definition();
  if (!shown) return;
  Rect area = Area();
  Vector2 piece = Flat(shown->bounds.Size());
  if (piece.x <= 0 || piece.y <= 0 || !painter.Sees(Bounds())) return;
  Rect seen = FindSeen(area, *this, painter);
  Fill fill = shown->parts.size() == 1 ? shown->parts[0].fill : Fill::Holes;  // of a piece that is cut
  // Whole pieces start at the anchored edge, or opposite it; the last one is cut.
  bool fromTop = (Share(anchor).y == 1) != slidesOut, fromRight = (Share(anchor).x == 1) != slidesOut;
  auto isSeen = [&](int axis, float start, float length) {
    return start <= seen.Max()[axis] && start + length >= seen.min[axis];
  };
  for (float y = 0; y < area.size.y - 1e-4f; y += piece.y) {
    float height = std::min(piece.y, area.size.y - y), bottom = fromTop ? area.size.y - y - height : y;
    if (!isSeen(1, bottom, height)) continue;
    for (float x = 0; x < area.size.x - 1e-4f; x += piece.x) {
      Vector2 part(std::min(piece.x, area.size.x - x), height), share = part / piece;
      Vector2 start(fromRight ? area.size.x - x - part.x : x, bottom);
      if (!isSeen(0, start.x, part.x)) continue;
      if (part == piece)
        DrawWhole(painter, {area.min + start, part});
      else
        DrawPart(painter, {area.min + start, part}, {{fromRight ? 1 - share.x : 0, fromTop ? 1 - share.y : 0}, share},
                 fill);
    }
  }
}

}  // namespace engine
