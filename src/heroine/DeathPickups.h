#pragma once
#include "heroine/HeroineStates.h"
#include "kit/Pooling.h"
#include "pickups/BasePickup.h"

/// The pearls that she loses when she dies. They fly to where she last stood, to be collected again, and tell the dying
/// states when she may come back. In the long version the camera goes with them, and then to her checkpoint.
class MainCharacterMove::States::DeathPickups {
 public:
  explicit DeathPickups(MainCharacterMove& heroine) : heroine(heroine) {}

  struct Loss {
    int lostScore = 0;
    Vector3 spawnPickupPosition, pickupFollowPosition, mainCharacterRespawnCameraPosition;
    bool doNotSpawnDeathPickups = false;  // she keeps them
    bool longVersion = false;
  };

  void Initialize(const Loss& newLoss);
  void Update();
  void Reset() { state = Phases::Uninitialized; }  // pickups still in the air stay
  void MakePickupsDisappear();

  bool IsUninitialized() const { return state == Phases::Uninitialized; }
  bool IsFinishedSpawning() const { return state >= Phases::FollowingPickups && !loss.longVersion; }
  bool IsFinished() const { return state == Phases::Finished; }

 private:
  enum class Phases {
    Uninitialized,
    SpawningPickups,
    FollowingPickups,
    WaitAfterPickupsArrived,
    ShowingRespawnPoint,
    WaitingForRespawn,
    Finished
  };
  struct PossiblePickup {
    Pooling::Prefab prefab = Pooling::Prefab::None;
    int score = -1;
  };

  void SwitchTo(Phases newState);
  void SpawnPickups();
  PossiblePickup ChooseNextPossiblePickup() const;
  void SpawnPossiblePickup(Pooling::Prefab prefab);
  bool HasCameraArrived() const;

  MainCharacterMove& heroine;
  Loss loss;  // its score is what has yet to be scattered
  Phases state = Phases::Uninitialized;
  float lastStateStartTime = 0, lastSpawnTime = 0;
  int spawnedCount = 0;
  std::vector<Ref<Spawnable>> pickups;
};
