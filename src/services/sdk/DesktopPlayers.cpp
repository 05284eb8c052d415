/*
 * Computes made-up players and one leaderboard from positions and ids, without storing anything,
 * so the same question gets the same answer. Entries cuts a page out of the board, and MoreEntries
 * and EntriesAround work out which page that is and leave the rest to it. A page's cursors are the
 * positions of its first and last entry as text, which MoreEntries reads back.
 */
#include "services/sdk/DesktopPlayers.h"

#include <algorithm>
#include <charconv>

#include "services/sdk/ServiceLeaderboards.h"

namespace DesktopPlayers {

using Dravon::LeaderboardStatus, Dravon::PlayerIdentityStatus, Dravon::RequestStatus;
using engine::JavaObject, engine::JavaProxy, engine::JavaValues;

namespace {

// Positions count from 0 to 39, so the player at position 12 has rank 13.
constexpr int boardSize = 40, ownPlace = 12;

// Scores fall by 110 with each position: 5000 at the top, 3680 for the player at 12, 710 at the
// end.
JavaProxy Entry(int position, const std::string& playerId) {
  std::string id = position == ownPlace ? playerId : "player" + std::to_string(position);
  JavaProxy entry("LeaderboardEntry");
  entry.Has("position", position).Has("rank", position + 1).Has("score", int64_t{5000 - 110 * position});
  return entry.Has("playerId", id).Has("handle", HandleOf(id));
}

}  // namespace

std::string HandleOf(const std::string& playerId) {
  constexpr const char* first[] = {"Tiny", "Mossy", "Brave", "Quiet", "Lucky", "Old", "Wild", "Shy", "Big", "Late"};
  constexpr const char* second[] = {"Owl", "Moth", "Otter", "Comet", "Fern", "Snail", "Crab", "Moon", "Newt", "Bee"};
  uint32_t number = 0;
  // Unsigned arithmetic wraps around, which this mixing relies on. The last three decimal digits
  // then choose the name: 4321 gives 1, 2 and 3, hence "MossyOtter3".
  for (unsigned char letter : playerId) number = (number + letter) * 2654435761u ^ number >> 15;
  return std::string(first[number % 10]) + second[number / 10 % 10] + std::to_string(number / 100 % 10);
}

JavaObject Identities(const std::vector<std::string>& playerIds) {
  constexpr size_t mostAtOnce = 50;
  JavaProxy answer("GetPlayerIdentitiesResult");
  // One id too many refuses the whole request, with a null list; exactly 50 pass.
  if (playerIds.size() > mostAtOnce)
    return answer.Has("status", RequestStatus::ErrorLimitExceeded)
        .Has("description", std::string("more than 50 players"))
        .Has("playerIdentities", JavaObject());
  JavaValues players;
  for (const std::string& id : playerIds) {
    // The id "notfound" lets a caller try out an unknown player, who has no handle.
    bool isKnown = id != "notfound";
    players.emplace_back(JavaProxy("PlayerIdentity")
                             .Has("status", isKnown ? PlayerIdentityStatus::Ok : PlayerIdentityStatus::NotFound)
                             .Has("playerId", id)
                             .Has("handle", isKnown ? std::optional(HandleOf(id)) : std::nullopt));
  }
  return answer.Has("status", RequestStatus::Ok)
      .Has("description", JavaObject())
      .Has("playerIdentities", engine::NewJavaList(std::move(players)));
}

JavaObject Entries(int first, int count, const std::string& playerId) {
  // Cuts the page to the board: 10 entries from 35 become 35 to 39. A negative count gives an
  // empty page, as the end can't come before the beginning.
  int begin = std::clamp(first, 0, boardSize), end = std::clamp(first + count, begin, boardSize);
  JavaValues entries;
  for (int i = begin; i < end; ++i) entries.emplace_back(Entry(i, playerId));
  return JavaProxy("LeaderboardEntriesResult")
      .Has("status", LeaderboardStatus::Ok)
      .Has("startCursor", std::to_string(begin))
      .Has("endCursor", std::to_string(end - 1))
      .Has("hasMoreBeforeStart", begin > 0)
      .Has("hasMoreAfterEnd", end < boardSize)
      .Has("entries", engine::NewJavaList(std::move(entries)));
}

JavaObject MoreEntries(const std::string& cursor, int count, bool after, const std::string& playerId) {
  int place;
  if (std::from_chars(cursor.data(), cursor.data() + cursor.size(), place).ec != std::errc())
    return JavaProxy("LeaderboardEntriesResult").Has("status", LeaderboardStatus::ErrorValidation);
  // The entry at the cursor is left out in both directions. Before place 10 with a count of 20,
  // first is 0 and the count shrinks to 10, so the page holds 0 to 9.
  if (after) return Entries(place + 1, count, playerId);
  int first = std::max(place - count, 0);
  return Entries(first, place - first, playerId);
}

JavaObject EntriesAround(int count, const std::string& playerId) {
  // A count of 10 begins at 7 and ends at 16. A count of 30 would begin at -3, so it begins at 0
  // instead.
  return Entries(std::max(ownPlace - count / 2, 0), count, playerId);
}

JavaObject EntryOf(const std::string& playerId) {
  return Entry(ownPlace, playerId).Has("status", LeaderboardStatus::Ok);
}

JavaObject Info(const std::string& leaderboard) {
  return JavaProxy("LeaderboardInfoResult")
      .Has("status", LeaderboardStatus::Ok)
      .Has("count", boardSize)
      .Has("name", leaderboard);
}

}  // namespace DesktopPlayers
