#pragma once
#include "collision/PlacementNotices.h"
#include "engine/graphics/Unseen.h"
#include "engine/sprites/TiledSprite.h"
#include "kit/Platform.h"

/// A wave that glides along, fades at both ends of its path, and sheds drops in between.
class WaveDecoration : public Component, public INotifiedOnPlaceChunk, public engine::Unseen {
 public:
  void Mark(engine::Marks& marks) const override { marks.Path({from, to}); }
  void Describe(Fields& fields) override;
  void OnPlaceChunk(const ChunkPlacement& chunk) override;

 protected:
  void OnFirstRun() override;
  void OnStep() override;

 private:
  float Alpha(float time) const;
  void ShedDrop();

  float speed = 1;
  Vector3 movementOffset;
  float fadeDuration = 0.5f;
  float particleSpawnInterval = 0.5f;  // at least
  float particleHeightRange = 0.1f;
  Ref<engine::TiledSprite> sprite;  // on a child

  Vector3 from, to;
  float movementDuration = 0, startTime = 0, lastParticleSpawn = 0;
};
