#pragma once
#include "collision/LiquidTypes.h"
#include "engine/graphics/Renderer.h"
#include "engine/graphics/Unseen.h"
#include "kit/Side.h"

/// Throws splashes of a liquid from the edges of a box, at random.
class LiquidSplashSpawner : public Component, public engine::Unseen {
 public:
  void Describe(Fields& fields) override;
  Box Bounds() const;
  void Mark(engine::Marks& marks) const override { marks.Area(Bounds()); }

 protected:
  void OnCreate() override { WaitForNext(); }
  void OnStep() override;

 private:
  void WaitForNext();
  void Burst(Side edge) const;

  LiquidTypes liquidType = LiquidTypes::Water;
  float spawnRate = 0.5f;  // bursts a second, at least
  bool spawnTop = false, spawnBottom = false, spawnLeft = false, spawnRight = false;
  engine::SortingLayer sortingLayer = engine::SortingLayer::Background;
  int sortingOrder = 3;
  Vector2 padding{1, 1};  // size of the box
  Vector2 offset;         // of its centre

  float nextSpawnTime = 0;
};
