#pragma once
#include "services/backend/BackendClient.h"

namespace engine {
class Document;
}

namespace GameServices {

/// Stands in for the server: the players of this device compete with each other. It keeps everything in a file of the
/// data folder. Leaderboards whose names end with "Weekly" or "Daily" begin anew with each week and day.
class LocalBackend : public BackendClient {
 public:
  LocalBackend();

  Answer<Login> LoginWithCustomId(const std::string& customId) override;
  bool IsLoggedIn() const override { return !loggedIn.empty(); }
  Answer<Nothing> UpdateDisplayName(const std::string& name) override;
  Answer<Nothing> UpdateAvatarUrl(const std::string& url) override;
  Answer<Nothing> UpdatePlayerStatistics(const std::vector<Statistic>& statistics) override;
  Answer<std::vector<Row>> GetLeaderboardAroundPlayer(const std::string& playerId, const std::string& statistic,
                                                      int mostRows) override;
  Answer<std::vector<Row>> GetLeaderboard(const std::string& statistic, int mostRows) override;

  /// For tests: while this is off, no request arrives.
  bool isReachable = true;

 private:
  struct Score {
    int value = 0;
    int64_t period = 0;  // the week or day in which it was won
    void Store(engine::Document& document);
  };
  struct Player {
    std::string displayName, avatarUrl;
    std::map<std::string, Score> scores;
    void Store(engine::Document& document);
  };

  template <class T>
  Answer<T> Reply(T value) const;
  Answer<Nothing> Save();
  std::vector<Row> Rank(const std::string& statistic) const;

  std::map<std::string, Player> players;  // by id
  std::string loggedIn;
};

}  // namespace GameServices
