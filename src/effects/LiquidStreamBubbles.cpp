#include "effects/LiquidStreamBubbles.h"

#include "kit/ExtensionMethods.h"
#include "kit/Pooling.h"

LiquidStreamBubbles* LiquidStreamBubbles::Spawn(Vector3 position, Sprite* insideSprite) {
  Pooling* pooling = Pooling::Instance();
  if (!pooling || !pooling->Template(Pooling::Prefab::LiquidStreamBubbles)) return nullptr;
  auto* bubbles = pooling->Spawn<LiquidStreamBubbles>(Pooling::Prefab::LiquidStreamBubbles, position);
  if (bubbles) bubbles->sprite = insideSprite;
  return bubbles;
}

void LiquidStreamBubbles::OnCreate() {
  particles = object().GetBelow<engine::ParticleSystem>();
  particles->sortingLayer = engine::SortingLayer::Foreground;
  particles->order = 1;
}

void LiquidStreamBubbles::OnSpawned() {
  particles->Clear();
  SetEmission(true);
}

void LiquidStreamBubbles::OnLateStep() {
  if (!particles->emitting && particles->Count() == 0) DespawnOrDestroy();
}

void LiquidStreamBubblesNotPooled::Initialize(Sprite& newSprite) {
  sprite = &newSprite;
  particles = object().GetBelow<engine::ParticleSystem>();
  particles->sortingLayer = engine::SortingLayer::Foreground;
  particles->order = 3;
  particles->Clear();
  SetEmission(true);
}

void LiquidStreamBubblesNotPooled::OnLateStep() {
  if (!sprite || !particles) return;
  Box inside = ExtensionMethods::Expanded(sprite->Bounds(), -0.1f);
  inside.extents.z = 25;
  std::array<engine::Particle, 50> buffer;
  std::span live(buffer.data(), static_cast<size_t>(particles->Read(buffer)));
  for (engine::Particle& bubble : live)
    if (!inside.Contains(bubble.position)) bubble.startColor.a = 0;
  particles->Write(live);
}
