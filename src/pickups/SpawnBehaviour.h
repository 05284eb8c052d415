#pragma once
#include <memory>

class BasePickup;
class BaseSpawner;

/// Decides when the pickups of a spawner's group come, and when she has earned the prize. A new one restarts the group.
class SpawnBehaviour {
 public:
  static std::unique_ptr<SpawnBehaviour> Make(BaseSpawner& spawner);

  virtual ~SpawnBehaviour() = default;
  virtual void Update() = 0;  // every frame in which it may spawn
  virtual bool HasFinishedSpawning() const = 0;
  virtual void OnPickedUp(BasePickup& pickup) = 0;
  virtual void OnGone(BasePickup& pickup) {}  // without being picked up
  virtual void HideTrail() {}

 protected:
  explicit SpawnBehaviour(BaseSpawner& spawner) : spawner(spawner) {}
  BaseSpawner& spawner;
};
