#include "engine/sprites/Sprite.h"

#include "engine/device/Device.h"
#include "engine/graphics/Painter.h"

namespace engine {

namespace {

/// The transform from an object to the world, found once for all parts of a picture. Its steps are not combined into
/// one: that would round differently, and single columns of pixels would jump.
class TransformToWorld {
 public:
  explicit TransformToWorld(const Object& from) : from(from) {
    for (const Object* object = &from; object; object = object->Parent()) {
      isTurned |= object->LocalRotation() != unturned || count == steps.size();
      if (isTurned) return;
      steps[count++] = {Flat(object->LocalScale()), Flat(object->LocalPosition())};
    }
  }
  bool IsTurned() const { return isTurned; }
  Vector2 Point(Vector2 point) const {
    if (isTurned) return Flat(from.ToWorld(Vector3(point, 0)));
    for (size_t i = 0; i < count; ++i) point = steps[i].position + steps[i].scale * point;
    return point;
  }
  Vector2 Vector(Vector2 vector) const {
    if (isTurned) return Flat(from.VectorToWorld(Vector3(vector, 0)));
    for (size_t i = 0; i < count; ++i) vector = steps[i].scale * vector;
    return vector;
  }

 private:
  struct Step {
    Vector2 scale, position;
  };
  const Object& from;
  std::array<Step, 16> steps;  // deeper ones count as turned
  size_t count = 0;
  bool isTurned = false;
};

void DrawPartOf(const Sprite& sprite, Painter& painter, const TransformToWorld& toWorld, Rect place, Rect share,
                Fill fill) {
  const SpriteDefinition& shown = *sprite.Definition();
  Vector2 whole(sprite.flipX ? -sprite.scale.x : sprite.scale.x, sprite.scale.y);
  Vector2 size = place.size * whole, corner = toWorld.Point(place.min * whole);
  Vector2 x = toWorld.Vector({size.x, 0}), y = toWorld.Vector({0, size.y});
  if (!painter.Sees(corner, x + y) && !toWorld.IsTurned()) return;

  Vector2 uvSize = shown.uv[3] - shown.uv[0];
  Vector2 uvMin = shown.uv[0] + uvSize * share.min, uvMax = shown.uv[0] + uvSize * share.Max();
  ByteColor bytes = sprite.color.ToBytes();
  painter.Quad(sprite.Collection()->texture.get(),
               {{corner, uvMin, bytes},
                {corner + x, {uvMax.x, uvMin.y}, bytes},
                {corner + y, {uvMin.x, uvMax.y}, bytes},
                {corner + x + y, uvMax, bytes}},
               fill);
}

}  // namespace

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

Box Sprite::Bounds() const { return object().ToWorld(LocalBounds()); }

void Sprite::Draw(Painter& painter) const {
  if (const SpriteDefinition* shown = Definition())
    DrawWhole(painter, {Flat(shown->bounds.Min()), Flat(shown->bounds.Size())});
}

void Sprite::DrawWhole(Painter& painter, Rect place) const {
  if (!painter.Sees(object().ToWorld(Scaled({Vector3(place.Center(), 0), Vector3(place.size, 0)})))) return;
  TransformToWorld toWorld(object());
  for (const SpritePart& part : Definition()->parts)
    DrawPartOf(*this, painter, toWorld, {place.min + place.size * part.share.min, place.size * part.share.size},
               part.share, part.fill);
}

void Sprite::DrawPart(Painter& painter, Rect place, Rect share, Fill fill) const {
  DrawPartOf(*this, painter, TransformToWorld(object()), place, share, fill);
}

}  // namespace engine
