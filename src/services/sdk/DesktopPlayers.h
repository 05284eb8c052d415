#pragma once
#include "engine/java/JavaObject.h"

/// The other players of a desktop, who are made up: their names, and the leaderboards and statistics of the service
/// itself. Answers are the service's Java objects.
namespace DesktopPlayers {

/// The name of a player, which is the same each time.
std::string HandleOf(const std::string& playerId);
engine::JavaObject Identities(const std::vector<std::string>& playerIds);

/// The same forty on every leaderboard, the player with this id among them.
engine::JavaObject Entries(int first, int count, const std::string& playerId);
engine::JavaObject MoreEntries(const std::string& cursor, int count, bool after, const std::string& playerId);
engine::JavaObject EntriesAround(int count, const std::string& playerId);
engine::JavaObject EntryOf(const std::string& playerId);
engine::JavaObject Info(const std::string& leaderboard);

}  // namespace DesktopPlayers
