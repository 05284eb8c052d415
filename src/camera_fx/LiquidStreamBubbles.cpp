#include "camera_fx/LiquidStreamBubbles.h"

#include "frame/Pooling.h"

LiquidStreamBubbles* LiquidStreamBubbles::Spawn(engine::Vector3 position, Sprite* stayInside) {
  Pooling* pooling = Pooling::Instance();
  if (!pooling || !pooling->Template(Pooling::Prefab::LiquidStreamBubbles)) return nullptr;
  auto* bubbles = pooling->Spawn<LiquidStreamBubbles>(Pooling::Prefab::LiquidStreamBubbles, position);
  if (bubbles) bubbles->sprite = stayInside;
  return bubbles;
}
