#pragma once
#include "collision/ZoneBehaviour.h"

/// A rain of pearls: once she has entered its zone, they keep falling below her, between two walls of a shaft.
class FallingSpawner : public ZoneBehaviour {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, xStartSpawn, xEndSpawn); }

 protected:
  void OnCreate() override;
  void OnEntered(Side) override { isFalling = true; }
  void OnStep() override;

 private:
  void Drop();

  float xStartSpawn = 0, xEndSpawn = 5;  // in the world

  bool isFalling = false;
  int iPrefab = 0;
  float nextSpawnTime = 0;  // game time
};
