#include "engine/sprites/BoxCollider.h"

#include "engine/sprites/Sprite.h"

namespace engine {

Box BoxCollider::WorldBox() const {
  auto* sprite = object().Get<Sprite>();
  Vector3 center(sprite && sprite->flipX ? -offset.x : offset.x, offset.y, 0);
  Vector3 x = object().VectorToWorld({size.x, 0, 0}), y = object().VectorToWorld({0, size.y, 0});
  return {object().ToWorld(center), glm::abs(x) + glm::abs(y)};
}

}  // namespace engine
