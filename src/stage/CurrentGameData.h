#pragma once
#include <vector>

#include "kit/RedcoinCollectedSlateIds.h"

/// What has happened in the current run: pearls, deaths, floors and playing time.
namespace CurrentGameData {

/// Whole seconds within which a timed section earns each medal.
struct MedalTimes {
  int bronze = 0, silver = 0, gold = 0;
};

/// The record of a run, as screens read it.
struct BaseGameData {
  int pearls = 0, deaths = 0, floors = 0;
  std::vector<RedcoinCollectedSlateIds> collectedSlateIds;

  // Time is counted on the game clock between each start and the next stop.
  float startTime = -1;
  float totalPassedTime = 0;
  bool hasSetStartTime = false, hasSetEndTime = false;
  float PassedTime() const;  // -100 while it is being counted
  float CalculatePassedTime(float currentTime) const;

  // Of the timed sections completed so far on generated floors
  float trackingTimeSectionsAccumulatedPlayTime = 0;
  MedalTimes completedTrackingTimeSectionsBaselineTimeDuration;
};

const BaseGameData& GameData();
inline int Pearls() { return GameData().pearls; }
inline int Deaths() { return GameData().deaths; }
inline bool HasStartedCountingTime() { return GameData().hasSetStartTime; }
inline bool HasSetEndTime() { return GameData().hasSetEndTime; }

void SetPearls(int pearls);
void SetDeaths(int deaths);
void SetFloors(int floors);
void AddRedcoinCollectedSlateId(RedcoinCollectedSlateIds id);

void StartCountingTime();
void StopCountingTime();
void AddCompletedTrackingTimeSectionsAccumulatedPlayTime(float seconds);
void AddCompletedTrackingTimeSectionsBaselineTimeDuration(const MedalTimes& times);
void ResetCompletedTrackingTimeSectionsBaselineTimeDuration();

void Clear();  // all but the medal times

}  // namespace CurrentGameData
