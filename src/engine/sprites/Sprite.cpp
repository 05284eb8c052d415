#include "engine/sprites/Sprite.h"

#include "engine/sprites/BoxCollider.h"

namespace engine {

namespace {

Box Scaled(Box box, Vector3 scale, bool flipX) {
  if (flipX) scale.x = -scale.x;
  return {box.center * scale, glm::abs(box.Size() * scale)};
}

Box ToWorldBox(const Object& object, const Box& local) {
  Vector3 center = object.ToWorld(local.center);
  Vector3 x = object.VectorToWorld({local.extents.x, 0, 0}), y = object.VectorToWorld({0, local.extents.y, 0});
  return {center, (glm::abs(x) + glm::abs(y)) * 2.0f};
}

}  // namespace

void Sprite::Describe(Fields& fields) {
  Renderer::Describe(fields);
  fields("sheet", collection)("sprite", name)("color", color)("flipX", flipX)("spriteScale", scale);
}

void Sprite::OnCreate() {
  if (sprite < 0 && collection && collection->Count() > 0 && (name.empty() || !Show(name))) sprite = 0;
}

void Sprite::Show(const std::shared_ptr<const SpriteCollection>& newCollection, int id) {
  if (collection != newCollection) collection = newCollection;
  sprite = id;
}

bool Sprite::Show(std::string_view newName) {
  int found = collection ? collection->Find(newName) : -1;
  if (found >= 0) sprite = found;
  return found >= 0;
}

const SpriteDefinition* Sprite::Definition() const {
  return collection && sprite >= 0 && sprite < collection->Count() ? &collection->Definition(sprite) : nullptr;
}

Box Sprite::LocalBounds() const {
  const SpriteDefinition* shown = Definition();
  return shown ? Scaled(shown->bounds, scale, flipX) : Box();
}

Box Sprite::UntrimmedBounds() const {
  const SpriteDefinition* shown = Definition();
  return shown ? Scaled(shown->untrimmedBounds, scale, flipX) : Box();
}

Box Sprite::Bounds() const { return ToWorldBox(object(), LocalBounds()); }

void Sprite::Draw(Painter& painter) const {
  if (const SpriteDefinition* shown = Definition())
    DrawPart(painter, {Flat(shown->bounds.Min()), Flat(shown->bounds.Size())}, {{0, 0}, {1, 1}});
}

void Sprite::DrawPart(Painter& painter, Rect place, Rect share) const {
  const SpriteDefinition& shown = *Definition();
  float flip = flipX ? -scale.x : scale.x;
  Vector2 min = place.min * Vector2(flip, scale.y), size = place.size * Vector2(flip, scale.y);
  Vector2 corner = Flat(object().ToWorld(Vector3(min, 0)));
  Vector2 x = Flat(object().VectorToWorld({size.x, 0, 0})), y = Flat(object().VectorToWorld({0, size.y, 0}));

  Vector2 uvSize = shown.uv[3] - shown.uv[0];
  Vector2 uvMin = shown.uv[0] + uvSize * share.min, uvMax = shown.uv[0] + uvSize * share.Max();
  ByteColor bytes = color.ToBytes();
  painter.Quad(collection->texture.get(), {{corner, uvMin, bytes},
                                           {corner + x, {uvMax.x, uvMin.y}, bytes},
                                           {corner + y, {uvMin.x, uvMax.y}, bytes},
                                           {corner + x + y, uvMax, bytes}});
}

void TiledSprite::Describe(Fields& fields) {
  Sprite::Describe(fields);
  fields("size", size)("anchor", anchor)("sizesCollider", sizesCollider);
}

void TiledSprite::SetSize(Vector2 pixels) {
  size = glm::max(pixels, Vector2(1));
  if (!sizesCollider) return;
  if (auto* collider = object().Get<BoxCollider>()) {
    Rect area = Area();
    collider->offset = area.Center();
    collider->size = area.size;
  }
}

Rect TiledSprite::Area() const {
  Vector2 units = size * unitsPerPixel;
  return {-units * Share(anchor), units};
}

Box TiledSprite::Bounds() const {
  Rect area = Area();
  return ToWorldBox(object(), Scaled(Box(Vector3(area.Center(), 0), Vector3(area.size, 0)), scale, flipX));
}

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
      Vector2 part = glm::min(piece, area.size - Vector2(x, y));
      Vector2 start{fromRight ? area.size.x - x - part.x : x, fromTop ? area.size.y - y - part.y : y};
      Vector2 share = part / piece;
      Vector2 shareStart{fromRight ? 1 - share.x : 0, fromTop ? 1 - share.y : 0};
      DrawPart(painter, {area.min + start, part}, {shareStart, share});
    }
}

void ClippedSprite::Draw(Painter& painter) const {
  if (const SpriteDefinition* shown = Definition()) {
    Vector2 min = Flat(shown->bounds.Min()), size = Flat(shown->bounds.Size());
    DrawPart(painter, {min + size * region.min, size * region.size}, region);
  }
}

}  // namespace engine
