/*
 * Sends a player's scores to three rankings, for all time, the week and the day, and puts their
 * rows together into one result. A score is queued first; then a routine notes the old ranks and
 * pushes the score out. A request for the same player and leaderboard waits until such routines
 * are done, since they share `sending` and `previous`. Only a complete result is cached; any
 * failure hands over an empty one.
 */
#include "services/backend/BackendLeaderboardsService.h"

#include "kit/Logging.h"
#include "services/backend/BackendManager.h"
#include "services/backend/StatisticUpdater.h"

namespace GameServices {

using Achievements::Leaderboard, Achievements::LeaderboardEntry, Achievements::LeaderboardResult;

namespace {

/// `leaderboards.json`
struct LeaderboardsList {
  std::vector<LeaderboardApi> leaderboards;
  void Describe(Fields& fields) { MEMBERS(fields, leaderboards); }
};

// The list is loaded at the first call and kept, so the pointer stays valid until the program
// ends. An unknown id and a missing list both give null.
const LeaderboardApi* Find(const std::string& id) {
  static const auto list = engine::Resources::Load<LeaderboardsList>("leaderboards");
  if (list)
    for (const LeaderboardApi& api : list->leaderboards)
      if (api.Id == id) return &api;
  return nullptr;
}

using Rows = std::vector<BackendClient::Row>;

// The server counts positions from 0 and the entries from 1.
LeaderboardEntry ToEntry(const BackendClient::Row& row) {
  return {row.position + 1, row.value, row.profile.avatarUrl, row.profile.displayName};
}

Leaderboard ToPage(const Rows& rows, const std::string& player) {
  Leaderboard page;
  for (const BackendClient::Row& row : rows) {
    if (row.playerId == player) page.PlayerEntryIndex = static_cast<int>(page.Entries.size());
    page.Entries.push_back(ToEntry(row));
  }
  return page;
}

// True while the server still shows the player with less than the new score. A player who isn't
// among the rows doesn't count as outdated.
bool IsOutdated(const Rows& rows, const std::string& player, int newScore) {
  return std::any_of(rows.begin(), rows.end(),
                     [&](auto& row) { return row.playerId == player && row.value < newScore; });
}

// How many ranks lie above the page: if it starts at position 48, there are 47. An empty page has
// none, which also ends the loop in `Fetch`.
int RowsBefore(const Leaderboard& page) { return page.Entries.empty() ? 0 : page.Entries.front().Position - 1; }

// The player's index moves along with her row: with 5 rows put in front, index 50 becomes 55. An
// index below 0 means that she isn't on the page, and stays.
void AddTop(Leaderboard& page, const Rows& rows) {
  Leaderboard top = ToPage(rows, "");
  page.Entries.insert(page.Entries.begin(), top.Entries.begin(), top.Entries.end());
  if (page.PlayerEntryIndex >= 0) page.PlayerEntryIndex += static_cast<int>(rows.size());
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
  StartRoutine(Send(*api));
}

/// First it asks for the player's present rank: the results show how far up the new score leads.
Routine BackendLeaderboardsService::Send(LeaderboardApi api) {
  // The key is fixed here because another player may log in while the routine waits. The counter
  // must go down under the same key that it went up with, or `Fetch` would wait forever.
  const Key key{PlayerId(), api.Id};
  auto& updater = object().Require<StatisticUpdater>();
  std::array<Entry, 3> entries;
  ++sending[key];
  for (size_t i = 0; i < entries.size(); ++i) {
    const std::string& statistic = i == 0 ? api.Id : i == 1 ? api.WeeklyId : api.DailyId;
    auto question = BackendClient::Get().GetLeaderboardAroundPlayer(key.first, statistic, 1);
    std::optional<BackendClient::AnswerWith<Rows>> answer;
    while (!(answer = question.WaitFor(0))) co_yield {};
    // The ranks not yet asked for stay empty, but the score is still sent and the counter still
    // goes down.
    if (answer->error) break;
    // The row may belong to somebody else if the player has no score yet, so the id is compared.
    if (!answer->value.empty() && answer->value[0].playerId == key.first) entries[i] = ToEntry(answer->value[0]);
  }
  previous[key] = entries;
  if (PlayerId() == key.first && updater.IsWaiting(key.first, api.Id)) updater.ForceUpdate(key.first);
  while (updater.IsSending()) co_yield {};
  --sending[key];
}

void BackendLeaderboardsService::RequestLeaderboard(const std::string& id, int newScore, const OnResult& onResult) {
  constexpr float RequestInterval = 60;  // seconds
  const LeaderboardApi* api = Find(id);
  if (!api || PlayerId().empty()) return onResult({});
  auto known = cache.find({PlayerId(), id});
  // A result fetched for a higher score serves a lower one, too: one for 500 also answers -1, but
  // not 600.
  if (known != cache.end() && known->second.newScore >= newScore &&
      engine::Time::SinceStart() - known->second.time <= RequestInterval)
    return onResult(known->second.result);
  StartRoutine(Fetch(*api, newScore, onResult));
}

// The parameters are taken by value because the routine lives on after its caller has returned.
Routine BackendLeaderboardsService::Fetch(LeaderboardApi api, int newScore, OnResult onResult) {
  constexpr int mostRequests = 17, mostRows = 100, TopPlayersCount = 5;
  const std::string player = PlayerId();
  const Key key{player, api.Id};
  while (sending[key] > 0) co_yield {};
  // If the score is still waiting to be sent, the server's rows can't contain it, so asking would
  // be useless. With -1 there is no new score to look for.
  if (newScore >= 0 && object().Require<StatisticUpdater>().IsWaiting(player, api.Id)) {
    Logging::Log("Leaderboards request failed, the score could not be sent.");
    onResult({});
    co_return;
  }
  const std::pair<const char*, std::string> timeframes[] = {
      {"AllTime", api.Id}, {"Weekly", api.WeeklyId}, {"Daily", api.DailyId}};
  std::vector<Leaderboard> pages;
  int requests = 0;
  for (auto& [timeframe, statistic] : timeframes) {
    std::optional<Leaderboard> page;
    // The first answer gives the rows around the player. If they don't begin at the top, a second
    // question adds the best ones. An error or an outdated page leaves things as they were, and
    // the loop asks again.
    while (!page || RowsBefore(*page) > 0) {
      BackendClient& client = BackendClient::Get();
      // The limit of 17 holds for all three timeframes together. A change of player or a lost
      // login ends the work as well, so that rows of one player never reach another's result.
      if (requests++ == mostRequests || player != PlayerId() || !client.IsLoggedIn()) {
        Logging::Log("Leaderboards request failed, exceeded maximum attempt requests.");
        onResult({});
        co_return;
      }
      // No more top rows are asked for than are missing: a page starting at position 3 needs 2,
      // not 5, and no row appears twice.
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
    // The number of finished pages is 0, 1 or 2 here, in the same order in which `Send` stored the
    // old ranks.
    page->PreviousLeaderboardEntry = previous[key][pages.size()];
    pages.push_back(std::move(*page));
  }
  Cached& cached = cache[key];
  cached = {
      {true, std::move(pages[0]), std::move(pages[1]), std::move(pages[2])}, newScore, engine::Time::SinceStart()};
  onResult(cached.result);
}

}  // namespace GameServices
