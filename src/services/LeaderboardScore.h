#pragma once
#include "kit/Platform.h"
#include "stage/CleanLevelLoader.h"

/// What a run is worth on its leaderboard, as a whole and by its parts. Times are whole seconds.
namespace LeaderboardScore {

using StageNames = CleanLevelLoader::StageNames;

inline int GetStoryPearlsLeaderboardScore(int pearls) { return UNBUILT(), 0; }
inline int GetStoryTimeLeaderboardScore(int time, StageNames stage) { return UNBUILT(), 0; }
inline int GetStoryDeathsLeaderboardScore(int deaths, StageNames stage) { return UNBUILT(), 0; }
inline int GetTotalStoryLeaderboardScore(int pearls, int time, int deaths, StageNames stage) { return UNBUILT(), 0; }

inline int GetEndlessPearlsLeaderboardScore(int pearls) { return UNBUILT(), 0; }
inline int GetEndlessTimeLeaderboardScore(int trackedTime, int time, int floors) { return UNBUILT(), 0; }
inline int GetEndlessFloorsLeaderboardScore(int floors) { return UNBUILT(), 0; }
inline int GetTotalEndlessLeaderboardScore(int pearls, int trackedTime, int time, int floors) { return UNBUILT(), 0; }

}  // namespace LeaderboardScore
