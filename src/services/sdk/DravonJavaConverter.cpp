/*
 * Turns the arguments of the Java callbacks into the game's result records. Each exported Answer
 * joins an interface and a method name with a conversion function; the code that makes the
 * callback runs `convert` on what Java passed. Answers about a single slot go through
 * CloudSaveAnswer, which decodes and checks the data, while players, leaderboards and stats are
 * read from the fields of one object. Nothing is kept between calls, and exceptions pass through
 * to the caller.
 */
#include "services/sdk/DravonJavaConverter.h"

#include "engine/files/Base64.h"
#include "engine/scene/Enum.h"
#include "services/sdk/DvLog.h"

namespace Dravon::DravonJavaConverter {

using namespace DravonCloudSave;
using DvLog::Log;
using engine::Bytes, engine::FromJava, engine::NameOf;

namespace {

using Text = std::optional<std::string>;

/// Calls with each element of a Java list. False when there is none.
template <class Call>
bool ForEach(const JavaObject& list, Call call) {
  // Null is told apart from an empty list: ToGetPlayerIdentitiesResult leaves `identities` unset
  // for the first and makes an empty map for the second.
  if (!list) return false;
  for (int32_t i = 0, size = list.Call<int32_t>("size"); i < size; ++i) call(i, list.Call<engine::JavaValue>("get", i));
  return true;
}

// Cloud saves

std::string Beginning(const std::string& text) {
  // Puts the full length first, then at most 100 characters, so a text of 5000 is logged as
  // "(5000) " and its beginning.
  constexpr size_t shown = 100;
  return "(" + std::to_string(text.size()) + ") " + text.substr(0, shown);
}

// Null and empty text look the same in the log; the records keep them apart.
std::string Described(const char* name, const Text& text) {
  return std::string("\n ") + name + (text && !text->empty() ? ": " + Beginning(*text) : "   : ");
}

// Writes two hex digits for each byte, high half first, with dashes between: 10 and 255 give
// "0A-FF". The text has three characters per byte less one, so Beginning shows 50 bytes with the
// length (149).
std::string BytesAsString(const std::optional<Bytes>& bytes) {
  if (!bytes) return "null";
  constexpr const char* digits = "0123456789ABCDEF";
  std::string text;
  for (uint8_t byte : *bytes) {
    if (!text.empty()) text += '-';
    text += digits[byte / 16], text += digits[byte % 16];
  }
  return text;
}

// Holds what the slot callbacks have in common: a status, then two Base64 texts. The constructor
// does all the decoding and logging, so the functions below just pick the parts that their record
// has room for.
struct CloudSaveAnswer {
  CloudSaveStatus status;
  SlotInfo local, remote;

  explicit CloudSaveAnswer(const JavaValues& arguments) : status(FromJava<CloudSaveStatus>(arguments.at(0))) {
    auto data = FromJava<Text>(arguments.at(1)), remoteData = FromJava<Text>(arguments.at(2));
    Log(" LogBase64String onResult status : " + NameOf(status) + Described("data", data) +
        Described("remoteData", remoteData));
    // Null text is skipped and leaves `data` unset, which keeps a slot without data apart from one
    // with empty data.
    if (data) local.data = engine::FromBase64(*data);
    if (remoteData) remote.data = engine::FromBase64(*remoteData);
    // A text that was there but gave no bytes couldn't be decoded. Both sides are then dropped,
    // even if one was readable, and a SlotConflict turns into ErrorInternal too, so Conflict()
    // gives nothing.
    if (local.data.has_value() != data.has_value() || remote.data.has_value() != remoteData.has_value())
      status = CloudSaveStatus::ErrorInternal, local = remote = {};  // nobody may take it for an empty slot
    Log(" LogAndSendResult onResult status : " + NameOf(status) + "\n local: " + Beginning(BytesAsString(local.data)) +
        "\n remote: " + Beginning(BytesAsString(remote.data)));
  }

  // In a conflict the first text is the device's save and the second the service's. With other
  // statuses the second text goes no further than the log.
  std::optional<ConflictResolution> Conflict() const {
    if (status != CloudSaveStatus::SlotConflict) return {};
    return ConflictResolution{local, remote};
  }
};

ReadSlotResult ToReadSlotResult(const JavaValues& arguments) {
  CloudSaveAnswer answer(arguments);
  // The slot info is set whatever the status, and an empty slot shows in its unset data. Callers
  // have to look at the status first.
  return {answer.status, answer.local, answer.Conflict()};
}
// The data is decoded here as well, though it is handed on in a conflict alone. So a text that
// can't be decoded turns a save into ErrorInternal.
SaveSlotResult ToSaveSlotResult(const JavaValues& arguments) {
  CloudSaveAnswer answer(arguments);
  return {answer.status, answer.Conflict()};
}
DeleteSlotResult ToDeleteSlotResult(const JavaValues& arguments) {
  CloudSaveAnswer answer(arguments);
  return {answer.status, answer.Conflict()};
}
ResolveConflictResult ToResolveConflictResult(const JavaValues& arguments) {
  return {CloudSaveAnswer(arguments).status};
}

GetSlotIdsResult ToGetSlotIdsResult(const JavaValues& arguments) {
  // The list is set from the start, because the loop below dereferences it. A null list from Java
  // therefore ends as an empty one.
  GetSlotIdsResult result{FromJava<CloudSaveStatus>(arguments.at(0)), std::vector<std::string>()};
  std::string names;
  ForEach(FromJava<JavaObject>(arguments.at(1)), [&](int, const engine::JavaValue& id) {
    result.slotIds->push_back(FromJava<std::string>(id));
    names += result.slotIds->back() + ", ";
  });
  Log("onResult status : " + std::to_string(static_cast<int32_t>(result.status)) + "         slotIds: " + names);
  return result;
}

// Everything else answers with one object, whose fields are the answer.

JavaObject Object(const JavaValues& arguments) { return FromJava<JavaObject>(arguments.at(0)); }

// Fills records as well as log lines: where a record has a plain string, such as playerId or the
// name of a stat, null becomes empty text.
std::string Shown(const Text& text) { return text.value_or(""); }

GetPlayerIdentitiesResult ToGetPlayerIdentitiesResult(const JavaValues& arguments) {
  JavaObject answer = Object(arguments);
  GetPlayerIdentitiesResult result{answer.Field<RequestStatus>("status"), answer.Field<Text>("description"), {}};
  Log("status=" + NameOf(result.status) + ", description=" + Shown(result.description));
  std::map<std::string, PlayerIdentityResult> identities;
  bool hasList = ForEach(answer.Field<JavaObject>("playerIdentities"), [&](int i, const engine::JavaValue& element) {
    auto player = FromJava<JavaObject>(element);
    auto status = player.Field<PlayerIdentityStatus>("status");
    auto playerId = player.Field<std::string>("playerId");
    auto handle = player.Field<Text>("handle");
    Log("[" + std::to_string(i) + "] status=" + NameOf(status) + " ,playerId=" + playerId +
        ", handle=" + Shown(handle));
    // The map is keyed by player id, so a later element with the same id replaces the earlier one.
    // Players with another status than Ok keep their entry, without an identity.
    PlayerIdentityResult& identity = identities[playerId] = {status, {}};
    if (status == PlayerIdentityStatus::Ok) identity.playerIdentity = PlayerIdentity{playerId, handle};
  });
  if (hasList) result.identities = std::move(identities);
  return result;
}

LeaderboardEntry ToLeaderboardEntry(const JavaObject& entry) {
  LeaderboardEntry result{entry.Field<int32_t>("position"),
                          entry.Field<int32_t>("rank"),
                          entry.Field<int64_t>("score"),
                          {Shown(entry.Field<Text>("playerId")), entry.Field<Text>("handle")}};
  // A reference, so that the reset below changes the record that is returned.
  std::optional<std::string>& handle = result.playerIdentity.handle;
  Log("rank= " + std::to_string(result.rank) + ",(" + std::to_string(result.position) + "), score:" +
      std::to_string(result.score) + ", playerId=" + result.playerIdentity.playerId + ", handle=" + Shown(handle));
  // An empty name becomes none, which leaves callers of leaderboards one case to test. An unset
  // optional doesn't equal "", so it passes unchanged.
  if (handle == "") handle.reset();
  return result;
}

LeaderboardEntriesResult ToLeaderboardEntriesResult(const JavaValues& arguments) {
  JavaObject answer = Object(arguments);
  LeaderboardEntriesResult result{answer.Field<LeaderboardStatus>("status"), {}};
  Log("ToLeaderboardEntriesResult status: " + NameOf(result.status));
  // The other fields are read for Ok alone, so an error answer needn't fill them.
  if (result.status != LeaderboardStatus::Ok) return result;
  auto startCursor = answer.Field<Text>("startCursor"), endCursor = answer.Field<Text>("endCursor");
  // The status is still Ok here, so callers have to test `page` as well.
  if (!startCursor || !endCursor) return result;  // there would be no way on from such a page
  LeaderboardEntryPage& page = result.page.emplace();
  page.startCursor = *startCursor, page.endCursor = *endCursor;
  page.hasMoreBeforeStart = answer.Field<bool>("hasMoreBeforeStart");
  page.hasMoreAfterEnd = answer.Field<bool>("hasMoreAfterEnd");
  // A null list gives a page without entries. Null elements are skipped but still counted by the
  // logged index, so the numbers may have gaps.
  ForEach(answer.Field<JavaObject>("entries"), [&](int i, const engine::JavaValue& element) {
    Log("[" + std::to_string(i) + "]");
    if (auto entry = FromJava<JavaObject>(element)) page.leaderboardEntries.push_back(ToLeaderboardEntry(entry));
  });
  return result;
}

LeaderboardEntryResult ToLeaderboardEntryResult(const JavaValues& arguments) {
  JavaObject answer = Object(arguments);
  LeaderboardEntryResult result{answer.Field<LeaderboardStatus>("status"), {}};
  // The answer itself carries the fields of the entry here, not a nested object, so the function
  // for list elements can read it.
  if (result.status == LeaderboardStatus::Ok) result.entry = ToLeaderboardEntry(answer);
  return result;
}

LeaderboardInfoResult ToLeaderboardInfoResult(const JavaValues& arguments) {
  JavaObject answer = Object(arguments);
  LeaderboardInfoResult result{answer.Field<LeaderboardStatus>("status"), {}};
  if (result.status != LeaderboardStatus::Ok) return result;
  auto count = answer.Field<int32_t>("count");
  auto name = answer.Field<Text>("name");
  Log("count= " + std::to_string(count) + ", name:" + Shown(name));
  // Without a name the status remains Ok and the info is unset, so Ok alone doesn't promise a
  // record.
  if (name) result.leaderboardInfo = LeaderboardInfo{count, *name};
  return result;
}

Stats::SubmitStatResult ToSubmitStatResult(const JavaValues& arguments) {
  JavaObject answer = Object(arguments);
  std::string name = Shown(answer.Field<Text>("statName"));
  auto submitted = answer.Field<int64_t>("submittedStatValue"),
       aggregated = answer.Field<int64_t>("aggregatedStatValue");
  Log(" ToSubmitStatResult:  name:" + name + ", submittedValue:" + std::to_string(submitted) +
      ", aggregatedValue:" + std::to_string(aggregated));
  // The submitted value is given back whatever the status, so the caller can tell which submission
  // failed; the aggregated one comes with Ok alone.
  Stats::SubmitStatResult result{answer.Field<Stats::StatsStatus>("status"), Stats::StatItem{name, submitted}, {}};
  if (result.status == Stats::StatsStatus::Ok) result.aggregatedStat = Stats::AggregatedStat{name, aggregated};
  return result;
}

Stats::AggregatedStatResult ToAggregatedStatResult(const JavaValues& arguments) {
  JavaObject answer = Object(arguments);
  Stats::AggregatedStatResult result{answer.Field<Stats::StatsStatus>("status"), {}};
  // Name and value are read before the status is tested, because the log shows them for failed
  // requests too.
  std::string name = Shown(answer.Field<Text>("statName"));
  auto value = answer.Field<int64_t>("aggregatedStatValue");
  Log(" ToAggregatedStatResult: status:" + NameOf(result.status) + "name:" + name +
      ", aggregatedValue:" + std::to_string(value));
  if (result.status == Stats::StatsStatus::Ok) result.aggregatedStat = Stats::AggregatedStat{name, value};
  return result;
}

// Several answers share an interface, so the conversion function, not the interface name, decides
// which record comes out.
constexpr const char *cloudSave = "com.dravon.engine.api.cloudsave.CloudSaveCallback",
                     *stats = "com.dravon.engine.api.stats.StatsCallback";

}  // namespace

// These names have to match the Java interfaces letter for letter. They are plain strings, so the
// C++ compiler can't notice a difference.
const Answer<GetSlotIdsResult> getSlotIds{"com.dravon.engine.api.cloudsave.GetSlotIdsCallback", "onResult",
                                          ToGetSlotIdsResult};
const Answer<ReadSlotResult> readSlot{cloudSave, "onResult", ToReadSlotResult};
const Answer<SaveSlotResult> saveSlot{cloudSave, "onResult", ToSaveSlotResult};
const Answer<DeleteSlotResult> deleteSlot{cloudSave, "onResult", ToDeleteSlotResult};
const Answer<ResolveConflictResult> resolveConflict{cloudSave, "onResult", ToResolveConflictResult};
const Answer<GetPlayerIdentitiesResult> getPlayerIdentities{"com.dravon.engine.api.player.GetPlayerIdentitiesCallback",
                                                            "onGetPlayerIdentities", ToGetPlayerIdentitiesResult};
const Answer<LeaderboardEntriesResult> leaderboardEntries{
    "com.dravon.engine.api.leaderboards.LeaderboardEntriesCallback", "onResult", ToLeaderboardEntriesResult};
const Answer<LeaderboardEntryResult> leaderboardEntry{"com.dravon.engine.api.leaderboards.LeaderboardEntryCallback",
                                                      "onResult", ToLeaderboardEntryResult};
const Answer<LeaderboardInfoResult> leaderboardInfo{"com.dravon.engine.api.leaderboards.LeaderboardInfoCallback",
                                                    "onResult", ToLeaderboardInfoResult};
const Answer<Stats::SubmitStatResult> submitStat{stats, "onResult", ToSubmitStatResult};
const Answer<Stats::AggregatedStatResult> aggregatedStat{stats, "onResult", ToAggregatedStatResult};

// Reads through getters, not fields as the answers above do. Null texts become empty, and the list
// of tests is set even when the count is 0.
SdkApi::CrashReporterConfig ToCrashReporterConfig(const JavaObject& config) {
  SdkApi::CrashReporterConfig result{Shown(config.Call<Text>("getProjectId")), Shown(config.Call<Text>("getGuid")), {}};
  result.abList.emplace();
  // Number and cell are fetched by the same index, from 0 to count - 1, so each pair belongs to
  // one test.
  for (int32_t i = 0, count = config.Call<int32_t>("getAbTestCount"); i < count; ++i)
    result.abList->push_back(
        {Shown(config.Call<Text>("getAbTestNumber", i)), Shown(config.Call<Text>("getAbCellNumber", i))});
  return result;
}

}  // namespace Dravon::DravonJavaConverter
