/*
 * Forwards the game's free functions to the one SdkApi that SdkProvider gives out. Sdk() fetches
 * it for each call, so no state is held here. Leaderboard and stat functions take one step more,
 * through the object that GetLeaderboards() or GetStats() returns, and the messaging functions log
 * before they forward. Results are passed back unchanged, so waiting and errors are up to the
 * implementation.
 */
#include "services/sdk/DravonSdk.h"

#include "engine/scene/Enum.h"
#include "services/sdk/DvLog.h"
#include "services/sdk/SdkApi.h"
#include "services/sdk/SdkProvider.h"

// Everything that the game may ask of the games service goes to the one implementation.

using Dravon::SdkApi;

namespace {
// A function and not a global reference, so that the provider isn't asked while globals are still
// being initialised.
SdkApi& Sdk() { return Dravon::SdkProvider::GetSdk(); }
}  // namespace

namespace Dravon {

namespace DravonSdk {

// Asks the provider directly, not through Sdk(), so the question doesn't need the implementation.
bool IsInitialized() { return SdkProvider::IsInitialized(); }
void ShowDravonMenu(int location) { Sdk().ShowDravonMenu(location); }
void HideDravonMenu() { Sdk().HideDravonMenu(); }
void ShowDravonAccessButton() { Sdk().ShowDravonAccessButton(); }
void HideDravonAccessButton() { Sdk().HideDravonAccessButton(); }
void SetLocale(const Locale& locale) { Sdk().SetLocale(locale); }
void LogHandledException(const std::exception& exception) { Sdk().LogHandledException(exception); }
void LeaveBreadcrumb(const std::string& message) { Sdk().LeaveBreadcrumb(message); }
void SendCLEvent(const std::string& clTypeName, const std::string& eventDataJson) {
  Sdk().SendCLEvent(clTypeName, eventDataJson);
}
// An empty object is enough, because the methods of Stats below fetch the service's own object at
// each call.
Stats GetDravonStats() { return {}; }

}  // namespace DravonSdk

namespace DravonPlayerIdentity {

std::optional<PlayerIdentity> GetCurrentPlayer() { return Sdk().GetCurrentPlayer(); }
engine::Result<GetPlayerIdentitiesResult> GetPlayerIdentities(const std::vector<std::string>& playerIds) {
  return Sdk().GetPlayerIdentities(playerIds);
}

}  // namespace DravonPlayerIdentity

namespace DravonMessaging {

void OnPushToken(const std::string& pushDeviceToken) {
  // Names the call without the token, which has to stay out of the log.
  DvLog::Log("OnPushToken");
  Sdk().OnPushToken(pushDeviceToken);
}

void OnMessagingEvent(MessagingEventType eventType, const std::string& jsonString) {
  DvLog::Log("onMessagingEvent " + engine::NameOf(eventType));
  Sdk().OnMessagingEvent(eventType, jsonString);
}

void OnDeeplinkReceived(const std::string& deepLinkURL, bool processedByGame) {
  DvLog::Log("OnDeeplinkReceived deepLinkURL=" + deepLinkURL +
             " processedByGame=" + (processedByGame ? "true" : "false"));
  Sdk().OnDeeplinkReceived(deepLinkURL, processedByGame);
}

}  // namespace DravonMessaging

namespace Leaderboards {

// The object from GetLeaderboards() is a temporary that may be gone after this statement, so an
// implementation mustn't need it when the answer arrives later. The same goes for GetStats()
// below.
engine::Result<LeaderboardEntriesResult> GetTopEntries(const std::string& leaderboardName, int maxEntries) {
  return Sdk().GetLeaderboards()->GetTopEntries(leaderboardName, maxEntries);
}
// The cursor is the startCursor or endCursor of a page that was received before.
engine::Result<LeaderboardEntriesResult> GetMoreEntries(const std::string& leaderboardName, int maxEntries,
                                                        const std::string& cursor, FetchDirection direction) {
  return Sdk().GetLeaderboards()->GetMoreEntries(leaderboardName, maxEntries, cursor, direction);
}
engine::Result<LeaderboardEntriesResult> GetEntriesAroundCurrentPlayer(const std::string& leaderboardName,
                                                                       int maxEntries) {
  return Sdk().GetLeaderboards()->GetEntriesAroundCurrentPlayer(leaderboardName, maxEntries);
}
engine::Result<LeaderboardEntryResult> GetCurrentPlayerEntry(const std::string& leaderboardName) {
  return Sdk().GetLeaderboards()->GetCurrentPlayerEntry(leaderboardName);
}
engine::Result<LeaderboardInfoResult> GetLeaderboardInfo(const std::string& leaderboardName) {
  return Sdk().GetLeaderboards()->GetLeaderboardInfo(leaderboardName);
}

}  // namespace Leaderboards

// Gives no result, so the caller can't learn the outcome; SubmitStatNow is the one that reports a
// status.
void Stats::SubmitStat(const StatItem& statItem) { Sdk().GetStats()->SubmitStat(statItem); }
engine::Result<Stats::SubmitStatResult> Stats::SubmitStatNow(const StatItem& statItem) {
  return Sdk().GetStats()->SubmitStatNow(statItem);
}
engine::Result<Stats::AggregatedStatResult> Stats::GetAggregatedStat(const std::string& statName) {
  return Sdk().GetStats()->GetAggregatedStat(statName);
}

}  // namespace Dravon

namespace DravonCloudSave {

// This namespace lies outside Dravon, which is why Sdk() is defined at file level and names Dravon
// in full.
engine::Result<GetSlotIdsResult> GetSlotIds() { return Sdk().GetSlotIds(); }
engine::Result<ReadSlotResult> ReadSlot(const std::string& slotId) { return Sdk().ReadSlot(slotId); }
engine::Result<SaveSlotResult> SaveSlot(const std::string& slotId, const SlotInfo& slotInfo) {
  return Sdk().SaveSlot(slotId, slotInfo);
}
engine::Result<DeleteSlotResult> DeleteSlot(const std::string& slotId) { return Sdk().DeleteSlot(slotId); }
// The resolution names the side of ConflictResolution that is to stay: `local` or `remote`.
engine::Result<ResolveConflictResult> ResolveConflict(const std::string& slotId, CloudSaveResolution resolution) {
  return Sdk().ResolveConflict(slotId, resolution);
}

}  // namespace DravonCloudSave
