/*
 * Merges new scores into a map that is saved to a file, by player and then by statistic. A routine
 * sends those of the current player at intervals, and ForceUpdate does so on request. Both go
 * through UpdateStatistics, whose answer hands the sent values to Forget, which takes them out of
 * the map and saves it again.
 */
#include "services/backend/StatisticUpdater.h"

#include "services/backend/BackendManager.h"

namespace GameServices {

static constexpr float UpdateInterval = 30;  // seconds of real time

void StatisticUpdater::OnCreate() {
  playersStatistics.Load();
  StartRoutine(UpdateStatisticsRoutine());
}

Routine StatisticUpdater::UpdateStatisticsRoutine() {
  for (;; co_yield engine::RealSeconds(UpdateInterval)) {
    const std::string& player = object().Require<BackendManager>().PlayerId();
    // A turn soon after a forced update is skipped: forced at 50 s, the turn at 60 s sends nothing
    // and the one at 90 s does.
    bool isDue = engine::Time::SinceStart() - lastForcedUpdate >= UpdateInterval;
    if (isDue && playersStatistics.Data.contains(player)) UpdateStatistics(player);
  }
}

void StatisticUpdater::AddStatistics(const std::string& playerId, const Statistics& values) {
  Statistics& waiting = playersStatistics.Data[playerId];
  for (auto& [name, value] : values) {
    auto [known, isNew] = waiting.try_emplace(name, value);
    if (!isNew) known->second = std::max(known->second, value);
  }
  playersStatistics.Save();
}

bool StatisticUpdater::IsWaiting(const std::string& playerId, const std::string& statistic) const {
  auto waiting = playersStatistics.Data.find(playerId);
  return waiting != playersStatistics.Data.end() && waiting->second.contains(statistic);
}

void StatisticUpdater::ForceUpdate(const std::string& playerId) {
  if (!playersStatistics.Data.contains(playerId))
    return Logging::LogWarning("Player " + playerId + " doesn't have any statistic to update");
  lastForcedUpdate = engine::Time::SinceStart();
  UpdateStatistics(playerId);
}

// Only values that the server has confirmed are forgotten. So nothing is lost when the program ends meanwhile, and
// sending a value twice does no harm.
void StatisticUpdater::UpdateStatistics(const std::string& playerId) {
  // Of 30 waiting values the first 25 by name go out; the other 5 follow once those are confirmed
  // and forgotten.
  constexpr size_t mostAtOnce = 25;
  BackendClient& client = BackendClient::Get();
  if (!client.IsLoggedIn()) return;
  std::vector<BackendClient::Statistic> sent;
  for (auto& [name, value] : playersStatistics.Data[playerId])
    if (sent.size() < mostAtOnce) sent.push_back({name, value});
  ++unanswered;
  client.UpdatePlayerStatistics(sent).Then(
      {this, [this, playerId, sent](const BackendClient::AnswerWith<BackendClient::Nothing>& answer) {
         // Counts down before looking at the error, or IsSending would stay true after a failed
         // request.
         --unanswered;
         if (answer.error) return Logging::Log(answer.error->report);
         Logging::Log("Statistics updated");
         Forget(playerId, sent);
       }});
}

void StatisticUpdater::Forget(const std::string& playerId, const std::vector<BackendClient::Statistic>& sent) {
  Statistics& waiting = playersStatistics.Data[playerId];
  // A value that grew while its request was under way stays: 40 was sent, 60 has come since, so 60
  // waits for another request.
  for (const BackendClient::Statistic& statistic : sent)
    if (auto known = waiting.find(statistic.name); known != waiting.end() && known->second == statistic.value)
      waiting.erase(known);
  // Without an entry the player has nothing due, so the routine sends no empty request.
  if (waiting.empty()) playersStatistics.Data.erase(playerId);
  playersStatistics.Save();
}

}  // namespace GameServices
