#pragma once
#include "pickups/BaseSpawner.h"

class TriggerPickup;

/// A spawner that begins at once, or when the pickup beside it is taken.
class Spawner : public BaseSpawner {};

/// A spawner that begins when she enters the zone on its object, or when somebody calls `ForceTrigger`. The zone's
/// `startSpawningWhenPickedUp` has to be set.
class TriggeredSpawner : public BaseSpawner {
 public:
  void ForceTrigger();
  void Reset() override;  // waits for her again
  float WaveTime() const override;

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnStep() override;

 private:
  Ref<TriggerPickup> triggerPickup;
};
