#include "enemies/sky/BouncyBlockSlot.h"

#include "kit/Instances.h"

BouncyBlockSlot* BouncyBlockSlot::IsThereAnyCloserThan(Vector2 point, float distance, const BouncyBlockSlot* except) {
  return instancesOf<BouncyBlockSlot>.FindFirst([&](const BouncyBlockSlot& slot) {
    return &slot != except && !slot.isSlotted && glm::distance(Flat(slot.object().Position()), point) <= distance;
  });
}

void BouncyBlockSlot::ShowBehind(int steps) {
  if (!sprite) {
    sprite = object().Get<engine::Sprite>();
    if (!sprite) return;
    startOrder = sprite->order;
  }
  sprite->order = startOrder - steps;
}
