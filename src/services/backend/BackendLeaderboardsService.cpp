#include "services/backend/BackendLeaderboardsService.h"

#include "kit/Logging.h"
#include "services/backend/BackendManager.h"
#include "services/backend/StatisticUpdater.h"

namespace GameServices {

using Achievements::Leaderboard, Achievements::LeaderboardResult;

namespace {

/// `leaderboards.json`
struct LeaderboardsList {
  std::vector<LeaderboardApi> leaderboards;
  void Describe(Fields& fields) { MEMBERS(fields, leaderboards); }
};

const LeaderboardApi* Find(const std::string& id) {
  static const auto list = engine::Resources::Load<LeaderboardsList>("leaderboards");
  if (list)
    for (const LeaderboardApi& api : list->leaderboards)
      if (api.Id == id) return &api;
  return nullptr;
}

using Rows = std::vector<BackendClient::Row>;

Leaderboard ToPage(const Rows& rows, const std::string& player) {
  Leaderboard page;
  for (const BackendClient::Row& row : rows) {
    if (row.playerId == player) page.PlayerEntryIndex = static_cast<int>(page.Entries.size());
    page.Entries.push_back({row.position + 1, row.value, row.profile.avatarUrl, row.profile.displayName});
  }
  return page;
}

bool IsOutdated(const Rows& rows, const std::string& player, int newScore) {
  return std::any_of(rows.begin(), rows.end(),
                     [&](auto& row) { return row.playerId == player && row.value < newScore; });
}

int RowsBefore(const Leaderboard& page) { return page.Entries.empty() ? 0 : page.Entries.front().Position - 1; }

void AddTop(Leaderboard& page, const Rows& rows) {
  Leaderboard top = ToPage(rows, "");
  page.Entries.insert(page.Entries.begin(), top.Entries.begin(), top.Entries.end());
  page.PlayerEntryIndex += static_cast<int>(rows.size());
}

Ref<BackendLeaderboardsService> instance;

}  // namespace

void LeaderboardApi::Describe(Fields& fields) { fields("id", Id)("weeklyId", WeeklyId)("dailyId", DailyId); }

BackendLeaderboardsService* BackendLeaderboardsService::Instance() { return instance; }
void BackendLeaderboardsService::OnCreate() { instance = this; }
const std::string& BackendLeaderboardsService::PlayerId() const {
  return object().Require<BackendManager>().PlayerId();
}

void BackendLeaderboardsService::UpdateLeaderboard(const std::string& id, int value) {
  const LeaderboardApi* api = Find(id);
  if (!api || PlayerId().empty()) return;
  auto& updater = object().Require<StatisticUpdater>();
  updater.AddStatistics(PlayerId(), {{api->Id, value}, {api->WeeklyId, value}, {api->DailyId, value}});
  updater.ForceUpdate(PlayerId());
}

void BackendLeaderboardsService::RequestLeaderboard(const std::string& id, int newScore, const OnResult& onResult) {
  constexpr float RequestInterval = 60;  // seconds
  const LeaderboardApi* api = Find(id);
  if (!api || PlayerId().empty()) return onResult({});
  auto known = cache.find({PlayerId(), id});
  if (known != cache.end() && known->second.newScore >= newScore &&
      engine::Time::SinceStart() - known->second.time <= RequestInterval)
    return onResult(known->second.result);
  StartRoutine(Fetch(*api, newScore, onResult));
}

Routine BackendLeaderboardsService::Fetch(LeaderboardApi api, int newScore, OnResult onResult) {
  constexpr int mostRequests = 17, mostRows = 100, TopPlayersCount = 5;
  const std::string player = PlayerId();
  const std::pair<const char*, std::string> timeframes[] = {
      {"AllTime", api.Id}, {"Weekly", api.WeeklyId}, {"Daily", api.DailyId}};
  std::vector<Leaderboard> pages;
  int requests = 0;
  for (auto& [timeframe, statistic] : timeframes) {
    std::optional<Leaderboard> page;
    while (!page || RowsBefore(*page) > 0) {
      BackendClient& client = BackendClient::Get();
      if (requests++ == mostRequests || player != PlayerId() || !client.IsLoggedIn()) {
        Logging::Log("Leaderboards request failed, exceeded maximum attempt requests.");
        onResult({});
        co_return;
      }
      auto question = page ? client.GetLeaderboard(statistic, std::min(TopPlayersCount, RowsBefore(*page)))
                           : client.GetLeaderboardAroundPlayer(player, statistic, mostRows);
      std::optional<BackendClient::AnswerWith<Rows>> answer;
      while (!(answer = question.WaitFor(0))) co_yield {};
      if (answer->error)
        Logging::Log(std::string("Failed to request ") + timeframe + (page ? " top players" : "") + " leaderboard " +
                     api.Id + ": " + answer->error->report);
      else if (page)
        AddTop(*page, answer->value);
      else if (!IsOutdated(answer->value, player, newScore))
        page = ToPage(answer->value, player);
    }
    pages.push_back(std::move(*page));
  }
  Cached& cached = cache[{player, api.Id}];
  cached = {
      {true, std::move(pages[0]), std::move(pages[1]), std::move(pages[2])}, newScore, engine::Time::SinceStart()};
  onResult(cached.result);
}

}  // namespace GameServices
