#include "stage/CurrentGameData.h"

#include "engine/scene/Component.h"
#include "kit/GameTime.h"
#include "kit/Logging.h"
#include "services/AchievementsManager.h"
#include "ui/play/UIGameHudStats.h"

namespace CurrentGameData {

namespace {
BaseGameData data;
}

const BaseGameData& GameData() { return data; }

float BaseGameData::PassedTime() const {
  if (hasSetEndTime) return totalPassedTime;
  Logging::LogError("hasn't started counting time or hasn't set end time");
  return -100;
}

float BaseGameData::CalculatePassedTime(float currentTime) const {
  return totalPassedTime + (hasSetStartTime ? currentTime - startTime : 0);
}

void SetPearls(int pearls) {
  if (pearls == data.pearls) return;
  UIGameHudStats::SetPearlCount(pearls);
  int gained = pearls - std::exchange(data.pearls, pearls);
  Achievements::AchievementsManager::PearlsCollected(gained);
}

void SetDeaths(int deaths) { data.deaths = deaths; }
void SetFloors(int floors) { data.floors = floors; }
void AddRedcoinCollectedSlateId(RedcoinCollectedSlateIds id) { data.collectedSlateIds.push_back(id); }

void StartCountingTime() {
  if (data.hasSetStartTime) Logging::LogError("already set start time");
  data.startTime = GameTime::time;
  data.hasSetStartTime = true;
  data.hasSetEndTime = false;
}

void StopCountingTime() {
  if (data.hasSetEndTime) return Logging::LogError("already set end time");  // the same seconds must not count twice
  if (!data.hasSetStartTime) return Logging::LogError("hasn't started counting time");
  data.totalPassedTime += GameTime::time - data.startTime;
  data.hasSetStartTime = false;
  data.hasSetEndTime = true;
}

void AddCompletedTrackingTimeSectionsAccumulatedPlayTime(float seconds) {
  data.trackingTimeSectionsAccumulatedPlayTime += seconds;
}

void AddCompletedTrackingTimeSectionsBaselineTimeDuration(const MedalTimes& times) {
  MedalTimes& total = data.completedTrackingTimeSectionsBaselineTimeDuration;
  total = {total.bronze + times.bronze, total.silver + times.silver, total.gold + times.gold};
}

void ResetCompletedTrackingTimeSectionsBaselineTimeDuration() {
  data.completedTrackingTimeSectionsBaselineTimeDuration = {};
}

void Clear() {
  MedalTimes kept = data.completedTrackingTimeSectionsBaselineTimeDuration;
  data = {};
  data.completedTrackingTimeSectionsBaselineTimeDuration = kept;
}

}  // namespace CurrentGameData
