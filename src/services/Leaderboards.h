#pragma once
#include <optional>
#include <string>
#include <vector>

#include "kit/Platform.h"
#include "stage/CleanLevelLoader.h"

namespace Achievements {

struct LeaderboardEntry {
  int Position = 0;  // from 1 on
  int Value = 0;
  std::string PlayerId;
  std::string Emoji;  // stands for the player's name
};

/// The players around this one, with the first few of all before them.
struct Leaderboard {
  std::vector<LeaderboardEntry> Entries;
  int PlayerEntryIndex = -1;                                 // -1: the player has no score there yet
  std::optional<LeaderboardEntry> PreviousLeaderboardEntry;  // the player's, before the last score was sent

  const LeaderboardEntry* PlayerEntry() const {
    return PlayerEntryIndex < 0 ? nullptr : &Entries[static_cast<size_t>(PlayerEntryIndex)];
  }
};

struct LeaderboardResult {
  bool Success = false;  // else the rest means nothing
  Leaderboard AllTime, Weekly, Daily;
};

/// Every stage of the story and every endless biome has a leaderboard, by an id like "WaterStory".
namespace LeaderboardUtils {

// Empty for a place without one
std::string TempleLevelNameToLeaderboardId(CleanLevelLoader::StageNames stage);
std::string DungeonLevelNameToLeaderboardId(CleanLevelLoader::StageNames biome);

}  // namespace LeaderboardUtils

/// While the player isn't logged in, scores count for nothing, and every request fails.
namespace LeaderboardsSystem {

using OnResult = Callback<void(const LeaderboardResult&)>;

void UpdatePlayerValueInLeaderboard(const std::string& id, int value);
void GetLeaderboard(const std::string& id, const OnResult& onResult);
/// The same, but it waits until the leaderboard contains a score that has just been won.
void GetUpdatedLeaderboard(const std::string& id, int score, const OnResult& onResult);

}  // namespace LeaderboardsSystem
}  // namespace Achievements
