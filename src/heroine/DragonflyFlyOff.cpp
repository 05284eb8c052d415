#include "heroine/DragonflyFlyOff.h"

#include "kit/GameTime.h"
#include "kit/Pooling.h"

DragonflyFlyOff* DragonflyFlyOff::Spawn(Vector3 position, bool flip) {
  Pooling* pooling = Pooling::Instance();
  auto* dragonfly = pooling ? pooling->Spawn<DragonflyFlyOff>(Pooling::Prefab::DragonflyFlyOff, position) : nullptr;
  if (dragonfly) dragonfly->sprite->flipX = flip;
  return dragonfly;
}

void DragonflyFlyOff::OnSpawned() {
  autoDespawn = false;
  startTime = GameTime::time;
}

void DragonflyFlyOff::OnStep() {
  constexpr float gone = 3, speed = 6;
  float passed = GameTime::time - startTime, ahead = sprite->flipX ? -1.0f : 1.0f;
  Vector3 velocity(xVelocity.At(passed) * ahead, yVelocity.At(passed), 0);
  object().SetPosition(object().Position() + velocity * (speed * GameTime::deltaTime));
  if (autoDespawn && passed > gone) DespawnOrDestroy();
}
