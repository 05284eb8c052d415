#pragma once
#include "enemies/BaseEnemy.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/StateMachine.h"
#include "kit/StateSwitcher.h"
#include "pickups/AwaitedZone.h"

class BaseSpawner;

/// A sleeping head that glides in waves from its child "startPoint" to "endPoint", by its timetable. It survives a few
/// bounces: each delays it for a moment and leaves it more battered. It may wait, hidden, for its zone "triggerAppear".
/// The spawner at its mouth begins with a flight, once she has entered "triggerSpawnPickups".
class MedusaHead : public BaseEnemy {
 public:
  struct States;
  enum class StateNames { Moving, Appearing, Disappearing, WaitingInvisible };
  enum class SpawnerBehaviours { DontSpawn, SpawnOnce, SpawnMultiple };

  void Describe(Fields& fields) override;
  void OnMainCharacterBouncedOff() override;

 protected:
  void OnFirstRun() override;
  void OnLateStep() override;
  void OnMainCharacterSpawn() override;
  void OnMainCharacterPostSpawn() override;
  void OnMainCharacterDie() override;

 private:
  Vector3 CalculatePosition(float share) const;  // of its path
  void PlaceAt(float share);
  void Play(const char* clip);  // as battered as it is
  void Reappear();
  void RearmSpawner();
  void SetSpawning(bool enabled) const;

  std::vector<StateSlot<StateNames>> stateSlots;
  int loopToSlotIndex = 0;
  float globalTimeOffset = 0;
  bool keepSync = true;                    // it keeps step with all others of its timetable, whatever holds it up
  int mainCharacterBounceOffCountMax = 3;  // the last of these ends it; 0: none does
  bool appearOnTriggered = false;
  Curve pathTraversalCurve;                                    // share of the flight's time to share of its distance
  float waveFrequency = 1, waveAmplitude = 1, waveOffset = 0;  // waves along its path, units, radians
  bool waveOffsetRandomize = true;
  SpawnerBehaviours spawnerBehaviour = SpawnerBehaviours::DontSpawn;
  Ref<BaseSpawner> activateOnBounceSpawner;  // begins with the first bounce

  Ref<SpriteAnimator> animator;
  Ref<Object> mouth;
  Ref<BaseSpawner> spawner;
  AwaitedZone zone, spawnZone;
  Vector2 startPoint, endPoint;
  float waveOffsetExtra = 0;
  int mainCharacterBounceOffCount = 0;  // in this life
  bool hasStartedSpawning = false;
  StateSwitcher stateSwitcher;
  Hidden<States> states;
};
