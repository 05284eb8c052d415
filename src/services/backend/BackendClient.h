#pragma once
#include "engine/tasks/Promise.h"
#include "kit/Platform.h"

namespace GameServices {

/// The connection to the server for accounts, statistics and leaderboards. Main thread only; answers come later.
class BackendClient {
 public:
  struct Error {
    int code = 0;
    std::string report;
  };
  template <class T>
  struct AnswerWith {
    std::optional<Error> error;  // else there is a value
    T value;
  };
  template <class T>
  using Answer = engine::Result<AnswerWith<T>>;
  struct Nothing {};

  struct Profile {
    std::string displayName, avatarUrl;
  };
  struct Login {
    std::string playerId;
    Profile profile;  // empty for a new player
  };
  struct Statistic {
    std::string name;
    int value = 0;
  };
  struct Row {
    std::string playerId;
    int position = 0;  // from 0 on
    int value = 0;
    Profile profile;
  };

  virtual ~BackendClient() = default;

  /// Whoever knows a custom id is let in with it, so it is never logged. A new one gets an account.
  virtual Answer<Login> LoginWithCustomId(const std::string& customId) = 0;
  virtual bool IsLoggedIn() const = 0;

  // Of the player who is logged in
  virtual Answer<Nothing> UpdateDisplayName(const std::string& name) = 0;
  virtual Answer<Nothing> UpdateAvatarUrl(const std::string& url) = 0;
  virtual Answer<Nothing> UpdatePlayerStatistics(const std::vector<Statistic>& statistics) = 0;

  virtual Answer<std::vector<Row>> GetLeaderboardAroundPlayer(const std::string& playerId, const std::string& statistic,
                                                              int mostRows) = 0;
  virtual Answer<std::vector<Row>> GetLeaderboard(const std::string& statistic, int mostRows) = 0;  // from the top

  /// The current client. Where there is no server, it is a `LocalBackend`.
  static BackendClient& Get();
  static void Set(std::unique_ptr<BackendClient> client);  // none: back to that one
};

}  // namespace GameServices
