#pragma once
#include "kit/Platform.h"

/// The dust that falls off the rising temple.
class TempleEntranceRisingDustSpawner : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, sortingLayer); }

  void StartSpawning() { isSpawning = true; }
  void StopSpawning() { isSpawning = false; }
  void SpawnDust(int maxCount) const;

 protected:
  void OnStep() override;

 private:
  int sortingLayer = -7;
  bool isSpawning = false;
  float nextSpawnDustTime = -1;
};
