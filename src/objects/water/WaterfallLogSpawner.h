#pragma once
#include "kit/StateSwitcher.h"
#include "objects/water/WaterfallLog.h"

/// The top of a waterfall: drops a log whenever its timetable says so. A waterfall that comes into view is full of logs
/// already, as if they had been falling all the time.
class WaterfallLogSpawner : public Component, public ISwitchable, public INotifiedOnPlaceChunk {
 public:
  enum class StateNames { Idling, Drop };

  void Describe(Fields& fields) override;

  void SwitchState(int iState) override;
  bool CanSwitchState(int, bool) override { return true; }

  void OnPlaceChunk(const ChunkPlacement& chunk) override;
  bool OnPlaceSectionChunks(const SectionPlacement& section) override;

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnLateStep() override;

 private:
  void OnElementEnteredActiveArea();
  void OnElementLeftActiveArea();
  void TryToEnableSpawnAllLogs(float maxFallDistance);
  void SpawnWaterfallLog(float height);
  float DrawAside() const;
  void SpawnAllLogs();
  void DestroyAllWaterfallLogs();

  std::vector<StateSlot<StateNames>> stateSlots;
  float timeOffset = 0;
  float randomizeHorizontalSpawnPositionMin = 0, randomizeHorizontalSpawnPositionMax = 0;
  bool cachedFloorCollision = false;
  NotifyWhenMovedOptions notifyWhenMovedOption = NotifyWhenMovedOptions::SpritesAndMainCharacter;
  Collision::CollideAgainst collideAgainst = Collision::CollideAgainst::TilesAndSprites;
  bool forceTryToEnableSpawnAllLogs = false;  // in a stage; on generated floors it always tries

  std::optional<float> spawnAllLogsBottom;  // the ground; too far away, and the waterfall is not filled
  bool spawnAllLogs = true;                 // it has just come into view
  std::vector<Ref<Spawnable>> spawnedWaterfallLogs;
  StateSwitcher stateSwitcher;
};
