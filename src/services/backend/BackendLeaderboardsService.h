#pragma once
#include "services/Leaderboards.h"
#include "services/backend/BackendClient.h"

namespace GameServices {

/// The names under which the server keeps a leaderboard: the scores of all time, of the week and of the day.
struct LeaderboardApi {
  std::string Id, WeeklyId, DailyId;
  void Describe(Fields& fields);
};

/// Asks the server for leaderboards, and remembers them for a minute.
class BackendLeaderboardsService : public Component {
 public:
  using OnResult = Achievements::LeaderboardsSystem::OnResult;

  void UpdateLeaderboard(const std::string& id, int value);
  /// `newScore` is the score that the player has just won and wants to see there, or -1.
  void RequestLeaderboard(const std::string& id, int newScore, const OnResult& onResult);

  /// None until somebody has tried to log in.
  static BackendLeaderboardsService* Instance();

 protected:
  void OnCreate() override;

 private:
  struct Cached {
    Achievements::LeaderboardResult result;
    int newScore;  // the request's
    double time;   // real time, in seconds
  };

  using Key = std::pair<std::string, std::string>;  // player and leaderboard
  using Entry = std::optional<Achievements::LeaderboardEntry>;

  Routine Send(LeaderboardApi api);
  Routine Fetch(LeaderboardApi api, int newScore, OnResult onResult);
  const std::string& PlayerId() const;

  std::map<Key, Cached> cache;
  std::map<Key, int> sending;                    // scores on their way
  std::map<Key, std::array<Entry, 3>> previous;  // where the player stood before the last one
};

}  // namespace GameServices
