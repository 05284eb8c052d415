#pragma once
#include "enemies/BaseEnemy.h"

/// An enemy that rides a tile track, if its content gives it one.
///
///   class Bee : public RidingEnemy<BounceableEnemy, TileTrackRider>
///   class Vase : public RidingEnemy<BaseEnemy, TileTrackMover>  // others may start it
///
/// It calls `CreateRider`, or `CreateMover`, at the end of its `OnCreate`.
template <class Enemy, class Rider>
class RidingEnemy : public Enemy, public Rider {
 public:
  void Describe(Fields& fields) override {
    Enemy::Describe(fields);
    Rider::Describe(fields);
  }
  void OnPlaceChunk(const ChunkPlacement& chunk) override {
    Enemy::OnPlaceChunk(chunk);
    Rider::OnPlaceChunk(chunk);
  }
  bool OnPlaceSectionChunks(const SectionPlacement& section) override {
    return Rider::OnPlaceSectionChunks(section) && Enemy::OnPlaceSectionChunks(section);
  }

 protected:
  RidingEnemy() : Rider(static_cast<Component&>(static_cast<Enemy&>(*this))) {}
};
