#include "engine/sprites/BoxCollider.h"

#include "engine/sprites/Sprite.h"

namespace engine {

Box BoxCollider::WorldBox() const {
  auto* sprite = object().Get<Sprite>();
  Vector3 center(sprite && sprite->flipX ? -offset.x : offset.x, offset.y, 0);
  return object().ToWorld(Box(center, Vector3(size, 0)));
}

}  // namespace engine
