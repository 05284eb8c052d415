#pragma once
#include "kit/Platform.h"

/// What players call themselves at the games service, by their ids there. Names of others are asked for once.
namespace GameServices::DravonPlayerIdentities {

inline const std::string NoHandle = "Vexa", RequestingHandle = "...";  // shown for who has no name, and until it comes

/// False for an id that was never asked for; it gets the first of these.
bool TryGetPlayerIdentity(const std::string& playerId, std::string& handle);
void AddPlayerIdEntries(const std::vector<std::string>& playerIds);
extern Event<> OnNewIdentitiesCached;

void AddPlayerIdentity(const std::string& playerId, const std::string& handle);
/// The player may have taken another name there.
void HandleDravonUIHidden();

}  // namespace GameServices::DravonPlayerIdentities
