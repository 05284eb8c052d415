#include "services/PlayerIdentities.h"

#include <deque>

#include "kit/Logging.h"
#include "services/sdk/DravonPlayerIdentity.h"

namespace GameServices::DravonPlayerIdentities {

Event<> OnNewIdentitiesCached;

namespace {

std::map<std::string, std::string> handles;
std::deque<std::string> toBeRequested;
bool isRequesting = false;

void Take(const Dravon::GetPlayerIdentitiesResult& answer) {
  if (answer.status != Dravon::RequestStatus::Ok) {
    Logging::LogError("GetPlayerIdentities() returned status=" + engine::NameOf(answer.status));
    if (answer.description) Logging::LogError("description==" + *answer.description);
  } else if (answer.identities) {
    for (const auto& [id, entry] : *answer.identities) {
      bool isKnown = entry.status == Dravon::PlayerIdentityStatus::Ok && entry.playerIdentity;
      AddPlayerIdentity(id, isKnown ? entry.playerIdentity->handle.value_or("") : "");
    }
  }
  OnNewIdentitiesCached();
}

void RequestNext() {
  constexpr ptrdiff_t MaxRequestEntries = 50;
  static engine::Owner always;
  isRequesting = !toBeRequested.empty();
  if (!isRequesting) return;
  auto end = toBeRequested.begin() + std::min(std::ssize(toBeRequested), MaxRequestEntries);
  std::vector<std::string> ids(toBeRequested.begin(), end);
  toBeRequested.erase(toBeRequested.begin(), end);
  auto goOn = [](const Dravon::GetPlayerIdentitiesResult& answer) {
    Take(answer);
    RequestNext();
  };
  try {
    Dravon::DravonPlayerIdentity::GetPlayerIdentities(ids).Then({&always, goOn});
  } catch (const std::exception& error) {
    goOn({.status = Dravon::RequestStatus::ErrorUnknown, .description = error.what(), .identities = {}});
  }
}

}  // namespace

bool TryGetPlayerIdentity(const std::string& playerId, std::string& handle) {
  auto known = handles.find(playerId);
  handle = known == handles.end() ? NoHandle : known->second;
  return known != handles.end();
}

void AddPlayerIdentity(const std::string& playerId, const std::string& handle) {
  handles[playerId] = handle.empty() ? NoHandle : handle;
}

void AddPlayerIdEntries(const std::vector<std::string>& playerIds) {
  for (const std::string& id : playerIds)
    if (!id.empty() && handles.emplace(id, RequestingHandle).second) toBeRequested.push_back(id);
  if (!isRequesting) RequestNext();
}

void HandleDravonUIHidden() {
  auto player = Dravon::DravonPlayerIdentity::GetCurrentPlayer();
  if (player && !player->playerId.empty() && player->handle && !player->handle->empty())
    AddPlayerIdentity(player->playerId, *player->handle);
}

}  // namespace GameServices::DravonPlayerIdentities
