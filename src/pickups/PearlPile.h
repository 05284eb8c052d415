#pragma once
#include "engine/sprites/TextMesh.h"
#include "engine/sprites/TiledSprite.h"
#include "kit/Platform.h"

/// All pearls that were gathered beyond what the biomes needed: a heap in a bowl that hangs from two chains. The higher
/// it grows, the deeper the bowl sinks.
class PearlPile : public Component {
 public:
  void Describe(Fields& fields) override;

  void InitializeHub(int pearlsAmount);
  int Pearls() const { return pearls; }
  Vector3 BowlPosition() const { return bowl->Position(); }
  Vector3 PileTopWorldPosition() const { return BowlPosition() + Vector3(0, PileHeight(), 0); }
  float TraversalDuration() const { return Clamp(PileHeight() / traversalSpeed, 0.5f, 6); }  // seconds along the heap

 private:
  float PileHeight() const { return static_cast<float>(pearls) / pearlsPerMeter; }

  // Authored
  Ref<Object> bowl;
  Ref<engine::TiledSprite> heap, leftChain, rightChain;
  Ref<engine::Sprite> tip;  // the heap's uppermost part
  Ref<engine::TextMesh> pearlsText;
  float pearlsPerMeter = 1000, traversalSpeed = 8;   // a unit is a metre
  float minChainLenght = 4, heightLimit = 3.3f;  // units; so high a heap leaves the bowl in its place

  int pearls = 0;
};
