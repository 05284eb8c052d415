/*
 * Keeps the counters and the clock of the current run in one file-local struct, which Clear resets
 * to its defaults. Playing time is summed over segments, each running from StartCountingTime to
 * StopCountingTime.
 */
#include "frame/CurrentGameData.h"

#include "engine/scene/Component.h"
#include "frame/GameTime.h"
#include "frame/Logging.h"

namespace CurrentGameData {

namespace {

struct GameData {
  int pearls = 0, deaths = 0, floors = 0;
  float startTime = -1, totalPassedTime = 0;
  bool hasSetStartTime = false, hasSetEndTime = false;
} data;

}  // namespace

int Pearls() { return data.pearls; }
int Deaths() { return data.deaths; }
int Floors() { return data.floors; }
void SetDeaths(int deaths) { data.deaths = deaths; }
void SetFloors(int floors) { data.floors = floors; }

void SetPearls(int pearls) {
  if (pearls == data.pearls) return;
  data.pearls = pearls;
  UNBUILT();  // shown by the HUD, counted by the achievements
}

void StartCountingTime() {
  if (data.hasSetStartTime) Logging::LogError("already set start time");
  data.startTime = GameTime::time;
  data.hasSetStartTime = true;
  data.hasSetEndTime = false;
}

void StopCountingTime() {
  if (data.hasSetEndTime) return Logging::LogError("already set end time");
  // Segments add up: 10 to 25 gives 15, and a later 40 to 45 makes it 20.
  data.totalPassedTime += GameTime::time - data.startTime;
  data.hasSetStartTime = false;
  data.hasSetEndTime = true;
}

bool HasStartedCountingTime() { return data.hasSetStartTime; }
bool HasSetEndTime() { return data.hasSetEndTime; }

float PassedTime() {
  // The total is handed out only between a stop and the next start.
  if (data.hasSetEndTime) return data.totalPassedTime;
  Logging::LogError("hasn't started counting time or hasn't set end time");
  return -100;
}

float CalculatePassedTime(float currentTime) {
  // A running segment counts up to currentTime: 15 stored, started at 40 and asked at 43 gives 18.
  return data.totalPassedTime + (data.hasSetStartTime ? currentTime - data.startTime : 0);
}

void Clear() { data = {}; }

}  // namespace CurrentGameData
