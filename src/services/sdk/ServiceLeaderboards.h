#pragma once
#include <optional>
#include <string>
#include <vector>

#include "services/sdk/DravonPlayerIdentity.h"

// The games service offers these to any game. The game itself keeps its scores with `backend/`.
namespace Dravon {

enum class LeaderboardStatus : int32_t {
  Ok = 0,
  ErrorUnknown = 1000,
  ErrorUnknownLeaderboard = 1001,
  ErrorNetwork = 1003,
  ErrorPlatformNotInitialized = 1004,
  ErrorUserProfileNotSelected = 1005,
  ErrorInterruptedByProfileSwitch = 1006,
  ErrorIO = 1008,
  ErrorInternal = 1009,
  ErrorValidation = 1010,
  ErrorTimedOut = 1011,
  ErrorEntryNotFound = 2000
};

enum class FetchDirection : int32_t { Before, After };

struct LeaderboardEntry {
  int32_t position = 0, rank = 0;
  int64_t score = 0;
  PlayerIdentity playerIdentity;
};
struct LeaderboardEntryPage {
  std::string startCursor, endCursor;
  bool hasMoreBeforeStart = false, hasMoreAfterEnd = false;
  std::vector<LeaderboardEntry> leaderboardEntries;
};
struct LeaderboardInfo {
  int32_t count = 0;  // of its entries
  std::string name;
};

struct LeaderboardEntriesResult {
  LeaderboardStatus status = LeaderboardStatus::Ok;
  std::optional<LeaderboardEntryPage> page;
};
struct LeaderboardEntryResult {
  LeaderboardStatus status = LeaderboardStatus::Ok;
  std::optional<LeaderboardEntry> entry;
};
struct LeaderboardInfoResult {
  LeaderboardStatus status = LeaderboardStatus::Ok;
  std::optional<LeaderboardInfo> leaderboardInfo;
};

/// The games service's own leaderboards. The game's are those of services/Leaderboards.h.
namespace Leaderboards {

engine::Result<LeaderboardEntriesResult> GetTopEntries(const std::string& leaderboardName, int maxEntries);
/// The entries before or after one of the ends of a page.
engine::Result<LeaderboardEntriesResult> GetMoreEntries(const std::string& leaderboardName, int maxEntries,
                                                        const std::string& cursor, FetchDirection direction);
engine::Result<LeaderboardEntriesResult> GetEntriesAroundCurrentPlayer(const std::string& leaderboardName,
                                                                       int maxEntries);
engine::Result<LeaderboardEntryResult> GetCurrentPlayerEntry(const std::string& leaderboardName);
engine::Result<LeaderboardInfoResult> GetLeaderboardInfo(const std::string& leaderboardName);

}  // namespace Leaderboards
}  // namespace Dravon
