#pragma once
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/tasks/Promise.h"

namespace Dravon {

struct PlayerIdentity {
  std::string playerId;
  std::optional<std::string> handle;  // the public name; none or empty when the player has none
};

enum class PlayerIdentityStatus : int32_t { Ok, NotFound, Unavailable };

struct PlayerIdentityResult {
  PlayerIdentityStatus status = PlayerIdentityStatus::Ok;
  std::optional<PlayerIdentity> playerIdentity;  // with `Ok` alone
};

enum class RequestStatus : int32_t {
  Ok = 0,
  ErrorUnknown = 1000,
  ErrorLimitExceeded = 1002,
  ErrorNetwork = 1003,
  ErrorPlatformNotInitialized = 1004
};

struct GetPlayerIdentitiesResult {
  RequestStatus status = RequestStatus::Ok;
  std::optional<std::string> description;
  std::optional<std::map<std::string, PlayerIdentityResult>> identities;  // by player id
};

/// The signed-in player, and the names of others. Callable from any thread.
namespace DravonPlayerIdentity {

std::optional<PlayerIdentity> GetCurrentPlayer();
engine::Result<GetPlayerIdentitiesResult> GetPlayerIdentities(const std::vector<std::string>& playerIds);

}  // namespace DravonPlayerIdentity
}  // namespace Dravon
