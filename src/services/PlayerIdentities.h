#pragma once
#include "kit/Platform.h"

/// What players call themselves at the games service, by their ids there. Names of others are asked for once.
namespace GameServices::DravonPlayerIdentities {

inline const std::string NoHandle = "Vexa", RequestingHandle = "...";  // shown without a name, and until it comes

/// False for an id that was never asked for; its handle is then `NoHandle`.
bool TryGetPlayerIdentity(const std::string& playerId, std::string& handle);
void AddPlayerIdEntries(const std::vector<std::string>& playerIds);
extern Event<> OnNewIdentitiesCached;

void AddPlayerIdentity(const std::string& playerId, const std::string& handle);
/// Asks again for the player's own name, which she may have changed there.
void HandleDravonUIHidden();

}  // namespace GameServices::DravonPlayerIdentities
