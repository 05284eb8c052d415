#include "engine/sprites/Sprite.h"

#include "engine/device/Device.h"
#include "engine/graphics/Painter.h"

namespace engine {

void Sprite::Describe(Fields& fields) {
  Renderer::Describe(fields);
  fields("sheet", collection)("sprite", choice);
  MEMBERS(fields, color, flipX);
  fields("spriteScale", scale);
}

int Sprite::Id() const {
  auto& [name, id] = choice;
  if (id != Choice::asAuthored) return id;
  if (!collection) return -1;
  id = name.empty() ? 0 : collection->Find(name);
  if (id < 0) Device::Log(LogLevel::Error, object().name + ": " + collection->name + " has no sprite \"" + name + "\"");
  return id;
}

void Sprite::Show(const std::shared_ptr<const SpriteCollection>& newCollection, int newId) {
  if (collection != newCollection) collection = newCollection;
  choice.id = newId;
}

bool Sprite::Show(std::string_view newName) {
  int found = collection ? collection->Find(newName) : -1;
  if (found >= 0) choice.id = found;
  return found >= 0;
}

const SpriteDefinition* Sprite::Definition() const {
  int shown = Id();
  return collection && shown >= 0 && shown < collection->Count() ? &collection->Definition(shown) : nullptr;
}

Box Sprite::Scaled(const Box& box) const {
  Vector3 whole(flipX ? -scale.x : scale.x, scale.y, scale.z);
  return {box.center * whole, glm::abs(box.Size() * whole)};
}

Box Sprite::LocalBounds() const {
  const SpriteDefinition* shown = Definition();
  return shown ? Scaled(shown->bounds) : Box();
}

Box Sprite::UntrimmedBounds() const {
  const SpriteDefinition* shown = Definition();
  return shown ? Scaled(shown->untrimmedBounds) : Box();
}

Box Sprite::Bounds() const { return object().ToWorld(LocalBounds()); }

void Sprite::Draw(Painter& painter) const {
  if (const SpriteDefinition* shown = Definition())
    DrawWhole(painter, {Flat(shown->bounds.Min()), Flat(shown->bounds.Size())});
}

void Sprite::DrawWhole(Painter& painter, Rect place) const {
  if (!painter.Sees(object().ToWorld(Scaled({Vector3(place.Center(), 0), Vector3(place.size, 0)})))) return;
  for (const SpritePart& part : Definition()->parts)
    DrawPart(painter, {place.min + place.size * part.share.min, place.size * part.share.size}, part.share, part.fill);
}

void Sprite::DrawPart(Painter& painter, Rect place, Rect share, Fill fill) const {
  const SpriteDefinition& shown = *Definition();
  Vector2 whole(flipX ? -scale.x : scale.x, scale.y), min = place.min * whole, size = place.size * whole;
  Vector2 corner = Flat(object().ToWorld(Vector3(min, 0)));
  Vector2 x = Flat(object().VectorToWorld({size.x, 0, 0})), y = Flat(object().VectorToWorld({0, size.y, 0}));

  Vector2 uvSize = shown.uv[3] - shown.uv[0];
  Vector2 uvMin = shown.uv[0] + uvSize * share.min, uvMax = shown.uv[0] + uvSize * share.Max();
  ByteColor bytes = color.ToBytes();
  painter.Quad(collection->texture.get(),
               {{corner, uvMin, bytes},
                {corner + x, {uvMax.x, uvMin.y}, bytes},
                {corner + y, {uvMin.x, uvMax.y}, bytes},
                {corner + x + y, uvMax, bytes}},
               fill);
}

}  // namespace engine
