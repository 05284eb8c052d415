/*
 * Plays the server on this device, with all players in memory and in one file. Changes go into
 * `players` and are then written as a whole; rankings are computed anew from it for each question.
 * While `isReachable` is false nothing in memory changes and the answers carry an error, as
 * without a connection. The file is read once, when the object is made.
 */
#include "services/backend/LocalBackend.h"

#include "engine/files/Document.h"
#include "engine/files/Files.h"

namespace GameServices {

static engine::Path File() { return engine::Files::DataFolder() / "backend.json"; }

static constexpr int noConnection = 2;

// Numbers the day or the week, by the ending of the name; a score counts only while its number is
// the present one. Scores of all time have 0, which never changes.
static int64_t PeriodOf(std::string_view statistic) {
  constexpr int64_t day = 24 * 60 * 60 * 1'000'000LL;  // microseconds
  // Day 0 was a Thursday, so 3 days are added to let weeks begin on Monday: day 3, a Sunday, gives
  // 6 / 7 = 0, and day 4 gives 7 / 7 = 1.
  constexpr int64_t mondayBefore1970 = 3;              // days
  int64_t today = engine::Time::Utc().microseconds / day;
  return statistic.ends_with("Daily") ? today : statistic.ends_with("Weekly") ? (today + mondayBefore1970) / 7 : 0;
}

void LocalBackend::Score::Store(engine::Document& document) { MEMBERS(document, value, period); }
void LocalBackend::Player::Store(engine::Document& document) { MEMBERS(document, displayName, avatarUrl, scores); }

LocalBackend::LocalBackend() {
  // Without a file, or with one that can't be read as players, it starts with none.
  if (auto text = engine::Files::ReadText(File()))
    players = engine::Document::Read<decltype(players)>(*text).value_or(decltype(players)());
}

template <class T>
BackendClient::Answer<T> LocalBackend::Reply(T value) const {
  if (isReachable) return engine::AnswerLater(AnswerWith<T>{{}, std::move(value)});
  return engine::AnswerLater(AnswerWith<T>{Error{noConnection, "the server cannot be reached"}, {}});
}

// The reply depends on the connection even when the file was written, so the updates below can end
// with this call and still report an unreachable server.
BackendClient::Answer<BackendClient::Nothing> LocalBackend::Save() {
  if (engine::Files::Write(File(), engine::Document::Write(players))) return Reply(Nothing());
  return engine::AnswerLater(AnswerWith<Nothing>{Error{noConnection, "could not write " + File().string()}, {}});
}

BackendClient::Answer<BackendClient::Login> LocalBackend::LoginWithCustomId(const std::string& customId) {
  if (!isReachable) return Reply(Login());
  loggedIn = std::to_string(std::hash<std::string>()(customId));
  // The brackets create the player if the id is new; her empty profile then tells the caller so.
  const Player& player = players[loggedIn];
  Save();
  return Reply(Login{loggedIn, {player.displayName, player.avatarUrl}});
}

BackendClient::Answer<BackendClient::Nothing> LocalBackend::UpdateDisplayName(const std::string& name) {
  if (isReachable) players[loggedIn].displayName = name;
  return Save();
}

BackendClient::Answer<BackendClient::Nothing> LocalBackend::UpdateAvatarUrl(const std::string& url) {
  if (isReachable) players[loggedIn].avatarUrl = url;
  return Save();
}

BackendClient::Answer<BackendClient::Nothing> LocalBackend::UpdatePlayerStatistics(
    const std::vector<Statistic>& statistics) {
  if (isReachable)
    for (const Statistic& statistic : statistics) {
      Score& best = players[loggedIn].scores[statistic.name];
      int64_t period = PeriodOf(statistic.name);
      // Within one period the greater value stays; a new period starts over. With 900 from
      // yesterday, a daily score of 300 is stored as 300, though it is lower.
      best = {best.period == period ? std::max(best.value, statistic.value) : statistic.value, period};
    }
  return Save();
}

std::vector<BackendClient::Row> LocalBackend::Rank(const std::string& statistic) const {
  std::vector<Row> rows;
  // Scores from a past day or week are left out here, but stay stored until a new one replaces
  // them.
  for (auto& [id, player] : players)
    if (auto score = player.scores.find(statistic);
        score != player.scores.end() && score->second.period == PeriodOf(statistic))
      rows.push_back({id, 0, score->second.value, {player.displayName, player.avatarUrl}});
  // Equal scores keep the order of `players`, and each still gets a position of its own.
  std::stable_sort(rows.begin(), rows.end(), [](const Row& a, const Row& b) { return a.value > b.value; });
  for (size_t i = 0; i < rows.size(); ++i) rows[i].position = static_cast<int>(i);
  return rows;
}

BackendClient::Answer<std::vector<BackendClient::Row>> LocalBackend::GetLeaderboardAroundPlayer(
    const std::string& playerId, const std::string& statistic, int mostRows) {
  std::vector<Row> all = Rank(statistic);
  auto own = std::find_if(all.begin(), all.end(), [&](const Row& row) { return row.playerId == playerId; });
  auto most = std::min(static_cast<ptrdiff_t>(mostRows), std::ssize(all));
  // Puts the player in the middle, but keeps the window inside the list: of 10 rows with 4 wanted,
  // index 8 starts at 6 and index 1 at 0. With one row wanted it is her own. If she has no score,
  // the rows come from the top.
  auto first = own == all.end() ? 0 : Clamp((own - all.begin()) - most / 2, ptrdiff_t(0), std::ssize(all) - most);
  return Reply(std::vector<Row>(all.begin() + first, all.begin() + first + most));
}

BackendClient::Answer<std::vector<BackendClient::Row>> LocalBackend::GetLeaderboard(const std::string& statistic,
                                                                                    int mostRows) {
  std::vector<Row> all = Rank(statistic);
  all.resize(std::min(all.size(), static_cast<size_t>(mostRows)));
  return Reply(std::move(all));
}

// The client is held inside a function so that it exists at the first use, whenever that is.
static std::unique_ptr<BackendClient>& Current() {
  static std::unique_ptr<BackendClient> client;
  return client;
}

BackendClient& BackendClient::Get() {
  // After `Set` was given none, a new local one is made here, which reads the file again.
  if (!Current()) Current() = std::make_unique<LocalBackend>();
  return *Current();
}
// The old client is destroyed, so a reference from `Get` must not be kept beyond this.
void BackendClient::Set(std::unique_ptr<BackendClient> client) { Current() = std::move(client); }

}  // namespace GameServices
