#pragma once
#include <map>
#include <string>

#include "kit/Platform.h"

/// Brings scores to the leaderboards' server. They wait in a file until that could be reached.
namespace GameServices::StatisticUpdater {

// Of two values the greater one is kept.
inline void AddStatistic(const std::string& playerId, const std::string& name, int value, bool save) { UNBUILT(); }
inline void AddStatistics(const std::string& playerId, const std::map<std::string, int>& values) { UNBUILT(); }
inline void ForceUpdate(const std::string& playerId) { UNBUILT(); }

}  // namespace GameServices::StatisticUpdater
