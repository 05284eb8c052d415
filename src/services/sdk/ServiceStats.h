#pragma once
#include <optional>
#include <string>

#include "engine/tasks/Promise.h"

// The games service offers these to any game. The game itself keeps its scores with `backend/`.
namespace Dravon {

/// Statistics that the games service itself keeps about a player.
class Stats {
 public:
  enum class StatsStatus : int32_t {
    Ok = 0,
    ErrorUnknown = 1000,
    ErrorStatValueNotFound = 1001,
    ErrorNetwork = 1003,
    ErrorPlatformNotInitialized = 1004,
    ErrorUserProfileNotSelected = 1005,
    ErrorInterruptedByProfileSwitch = 1006,
    ErrorInternal = 1009,
    ErrorTimedOut = 1011,
    ErrorUnavailable = 1012,
    ErrorUnknownStat = 2000,
    ErrorArchivedStat = 2001
  };

  struct StatItem {
    std::string name;
    int64_t value = 0;
  };
  struct AggregatedStat {  // all that was ever submitted, as the service adds it up
    std::string name;
    int64_t value = 0;
  };

  struct SubmitStatResult {
    StatsStatus status = StatsStatus::Ok;
    std::optional<StatItem> submittedStat;
    std::optional<AggregatedStat> aggregatedStat;
  };
  struct AggregatedStatResult {
    StatsStatus status = StatsStatus::Ok;
    std::optional<AggregatedStat> aggregatedStat;
  };

  static void SubmitStat(const StatItem& statItem);  // sent when the service likes
  static engine::Result<SubmitStatResult> SubmitStatNow(const StatItem& statItem);
  static engine::Result<AggregatedStatResult> GetAggregatedStat(const std::string& statName);
};

}  // namespace Dravon
