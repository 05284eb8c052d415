#pragma once
#include "kit/Platform.h"

/// Smoke where blocks slam together: at the children whose names start with "wallSlamSmokePoint".
class WallSlamSmoke {
 public:
  WallSlamSmoke(const Object& root, int order, float showProbability);
  void Spawn() const;

 private:
  std::vector<Ref<Object>> spawnPoints;
  int order;
  float showProbability;  // of each point
};
