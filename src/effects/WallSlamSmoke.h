#pragma once
#include "engine/scene/Scene.h"

/// Smoke where blocks slam together: at the children whose names start with "wallSlamSmokePoint".
class WallSlamSmoke {
 public:
  /// `flipX`: the level around the points was mirrored.
  WallSlamSmoke(const engine::Object& root, int order, float showProbability, bool flipX);
  void Spawn() const;

 private:
  std::vector<engine::Ref<engine::Object>> spawnPoints;
  int order;
  float showProbability;  // of each point
};
