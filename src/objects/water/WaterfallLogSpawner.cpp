#include "objects/water/WaterfallLogSpawner.h"

#include "camera/ActionArea.h"
#include "kit/GameTime.h"
#include "kit/GlobalRandom.h"

void WaterfallLogSpawner::Describe(Fields& fields) {
  MEMBERS(fields, stateSlots, timeOffset, randomizeHorizontalSpawnPositionMin, randomizeHorizontalSpawnPositionMax,
          cachedFloorCollision, notifyWhenMovedOption, collideAgainst, forceTryToEnableSpawnAllLogs);
  fields.Operation("OnElementEnteredActiveArea", &WaterfallLogSpawner::OnElementEnteredActiveArea);
  fields.Operation("OnElementLeftActiveArea", &WaterfallLogSpawner::OnElementLeftActiveArea);
}

void WaterfallLogSpawner::OnCreate() {
  stateSwitcher.Initialize(*this, MakeSlots(stateSlots), timeOffset, 0, true, true);
}

void WaterfallLogSpawner::OnFirstRun() {
  if (forceTryToEnableSpawnAllLogs) TryToEnableSpawnAllLogs(WaterfallLog::maxFallDistance);
}

void WaterfallLogSpawner::OnLateStep() {
  if (std::exchange(spawnAllLogs, false)) SpawnAllLogs();
  stateSwitcher.Update();
}

void WaterfallLogSpawner::SwitchState(int iState) {
  if (iState == static_cast<int>(StateNames::Drop)) SpawnWaterfallLog(object().Position().y);
}

void WaterfallLogSpawner::SpawnWaterfallLog(float height) {
  WaterfallLog* log = WaterfallLog::Spawn({object().Position().x + DrawAside(), height, 0}, cachedFloorCollision,
                                          notifyWhenMovedOption, collideAgainst);
  if (!log) return;
  auto& spawned = log->object().Require<Spawnable>();
  spawnedWaterfallLogs.push_back(&spawned);
  spawned.SetOnDespawnedOrDestroyedMethod({this, [this](Spawnable& gone) { std::erase(spawnedWaterfallLogs, &gone); }});
}

/// Generated floors use the same random numbers, so a log that can't lie off-centre draws none.
float WaterfallLogSpawner::DrawAside() const {
  float min = randomizeHorizontalSpawnPositionMin, max = randomizeHorizontalSpawnPositionMax;
  SeededRandom* random = min < max && GlobalRandom::IsInitialized() ? GlobalRandom::Random() : nullptr;
  return random ? Lerp(min, max, static_cast<float>(random->NextUnit())) : 0;
}

// A full waterfall

void WaterfallLogSpawner::TryToEnableSpawnAllLogs(float maxFallDistance) {
  auto ground = Collision::FindGround({object().Position(), {1.7f, 0.1f, Sprite::boundsDepth}},
                                      Collision::CollideAgainst::Tiles, maxFallDistance);
  if (!ground) return;
  spawnAllLogsBottom = object().Position().y - *ground;
  if (auto* element = object().Get<ActionAreaElement>()) element->ReachDownTo(*spawnAllLogsBottom);
}

/// Each log is placed where it would be if it had been dropped that many rounds ago.
void WaterfallLogSpawner::SpawnAllLogs() {
  constexpr int most = 50;
  if (!spawnAllLogsBottom) return;
  float round = stateSwitcher.FullLoopTime(), time = engine::Repeat(timeOffset + GameTime::time, round);
  float idling = stateSwitcher.GetStateDurationForSlotWithId(static_cast<int>(StateNames::Idling));
  for (int i = 1; i <= most; ++i) {
    float fallen = (time + static_cast<float>(i) * round - idling) * WaterfallLog::idleFallSpeed;
    float height = object().Position().y - fallen;
    if (fallen >= WaterfallLog::maxFallDistance || height <= *spawnAllLogsBottom) return;
    SpawnWaterfallLog(height);
  }
}

void WaterfallLogSpawner::DestroyAllWaterfallLogs() {
  for (const auto& log : std::exchange(spawnedWaterfallLogs, {}))
    if (log) log->DespawnOrDestroy();
}

void WaterfallLogSpawner::OnElementEnteredActiveArea() { spawnAllLogs = true; }
void WaterfallLogSpawner::OnElementLeftActiveArea() { DestroyAllWaterfallLogs(); }

// On generated floors

void WaterfallLogSpawner::OnPlaceChunk(const ChunkPlacement& chunk) {
  if (!chunk.flip) return;
  std::swap(randomizeHorizontalSpawnPositionMin, randomizeHorizontalSpawnPositionMax);
  randomizeHorizontalSpawnPositionMin *= -1;
  randomizeHorizontalSpawnPositionMax *= -1;
}

bool WaterfallLogSpawner::OnPlaceSectionChunks(const SectionPlacement& section) {
  constexpr float maxFallDistance = 50;
  if (section.order == NotifiedOnPlaceChunkOrder::Order0) TryToEnableSpawnAllLogs(maxFallDistance);
  return true;
}
