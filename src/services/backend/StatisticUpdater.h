#pragma once
#include "services/backend/BackendClient.h"
#include "services/backend/PersistentData.h"

namespace GameServices {

/// Brings scores to the server. Until it has them they wait in a file, each with the player who won it, and go out when
/// that player is logged in.
class StatisticUpdater : public Component {
 public:
  using Statistics = std::map<std::string, int>;  // by name

  /// Of two values of a statistic, the greater one is kept.
  void AddStatistics(const std::string& playerId, const Statistics& values);
  /// Sends at once, without waiting for the next turn.
  void ForceUpdate(const std::string& playerId);
  bool IsSending() const { return unanswered > 0; }
  /// Whether the server doesn't know the value yet.
  bool IsWaiting(const std::string& playerId, const std::string& statistic) const;

 protected:
  void OnCreate() override;

 private:
  Routine UpdateStatisticsRoutine();
  void UpdateStatistics(const std::string& playerId);
  void Forget(const std::string& playerId, const std::vector<BackendClient::Statistic>& sent);

  Utils::PersistentData<std::map<std::string, Statistics>> playersStatistics{engine::Files::DataFolder() / "sCache"};
  double lastForcedUpdate = 0;
  int unanswered = 0;  // questions to the server
};

}  // namespace GameServices
