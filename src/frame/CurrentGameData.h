#pragma once

/// What has happened in the current run: pearls, deaths, floors and playing time.
namespace CurrentGameData {

int Pearls();
void SetPearls(int pearls);
int Deaths();
void SetDeaths(int deaths);
int Floors();
void SetFloors(int floors);

// Time is counted on the game clock between each start and the next stop.
void StartCountingTime();
void StopCountingTime();
bool HasStartedCountingTime();
bool HasSetEndTime();
float PassedTime();  // -100 while it is being counted
float CalculatePassedTime(float currentTime);

void Clear();

}  // namespace CurrentGameData
