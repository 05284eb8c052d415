#pragma once
#include "collision/PhysicsSprite.h"

/// Colliding sprites without pictures.
namespace Bodies {

/// `setUp` runs before the sprite is created and registers itself.
template <class T, class SetUp>
T& Add(engine::Vector3 place, engine::Vector2 size, SetUp setUp) {
  engine::Object* object = engine::Scenes::New("body", place);
  object->SetActive(false);
  engine::Object* picture = engine::Scenes::New("sprite", place, object);
  picture->Add<engine::Sprite>();
  picture->Add<engine::BoxCollider>().size = size;
  T& sprite = object->Add<T>();
  setUp(sprite);
  object->SetActive(true);
  return sprite;
}

inline SpriteColliderInfo Solid() {
  SpriteColliderInfo info;
  info.solidSides = info.solidTop = info.solidBottom = true;
  return info;
}

inline GenericSprite& AddBlock(engine::Vector3 place, engine::Vector2 size, const SpriteColliderInfo& info = Solid()) {
  return Add<GenericSprite>(place, size, [&](GenericSprite& block) { block.info = info; });
}

inline PhysicsSprite& AddBall(engine::Vector3 place, float size = 0.3f) {
  return Add<PhysicsSprite>(place, {size, size},
                            [](auto& ball) { ball.collideAgainst = Collision::CollideAgainst::TilesAndSprites; });
}

inline void Move(Sprite& sprite, engine::Vector2 offset) {
  sprite.object().SetPosition(sprite.object().Position() + engine::Vector3(offset, 0));
}

}  // namespace Bodies
