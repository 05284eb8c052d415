#pragma once
#include "collision/PlacementNotices.h"
#include "engine/sprites/SpriteAnimator.h"

/// A nest that lights up when a bee comes home.
class InsectNest : public Component, public INotifiedOnPlaceChunk {
 public:
  void Flash();
  void OnPlaceChunk(const ChunkPlacement& chunk) override;

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  void Play(const char* state);
  Ref<SpriteAnimator> front, back;
};
