/*
 * Carries out SdkApi on Android by calling one Java object, dvgSdk. NewDvgSdk creates and
 * initialises it and registers the callback that puts the service's own events into the queue of
 * DravonEventSenderImpl. Requests with a later answer go through Ask, which gives Java a callback
 * and returns a Result without waiting; when Java calls back, Convert makes the record and the
 * promise is completed. Leaderboards and stats are small wrappers around the same Java object, and
 * crash data goes to engine::CrashReports.
 */
#include "services/sdk/DravonSdkAndroidImpl.h"

#include "engine/device/CrashReports.h"
#include "engine/files/Base64.h"
#include "engine/scene/Enum.h"
#include "services/sdk/DravonEventSenderImpl.h"
#include "services/sdk/DravonJavaConverter.h"
#include "services/sdk/DvLog.h"

namespace Dravon {

using namespace DravonCloudSave;
using DvLog::Log;
using engine::JavaObject, engine::JavaProxy, engine::JavaValues, engine::NameOf;

namespace {

// Looked up by name at run time, so tools that shrink or rename Java classes have to leave this
// one alone.
constexpr const char* DV_ENGINE_SDK_JAVA_OBJECT_NAME = "com.dravon.engine.api.DvEngineSdk";

/// Never throws, because somebody waits for the record.
template <class Answer>
Answer Convert(const DravonJavaConverter::Answer<Answer>& answer, const JavaValues& arguments) {
  try {
    return answer.convert(arguments);
  } catch (const std::exception& error) {
    Log(std::string("the games service's answer can't be read: ") + error.what());
    // A fresh record can start out as Ok, as ReadSlotResult does, so the status has to be replaced
    // before anybody sees it. Its optional parts stay unset.
    Answer failed;
    // Each record has its own status enum, hence the decltype: for ReadSlotResult the code 1000
    // becomes CloudSaveStatus::ErrorUnknown.
    failed.status = static_cast<decltype(failed.status)>(RequestStatus::ErrorUnknown);  // the same code for all
    return failed;
  }
}

/// Calls a method whose last argument is the callback that brings its answer.
template <class Answer, class... Arguments>
engine::Result<Answer> Ask(const JavaObject& sdk, const DravonJavaConverter::Answer<Answer>& answer, const char* method,
                           const Arguments&... arguments) {
  // The callback holds a copy of this promise, which outlives the function. Completing that copy
  // has to fulfil the Result returned below.
  engine::Promise<Answer> promise;
  JavaProxy callback(answer.interfaceName);
  // Set before the call, so that an answer arriving before Call returns finds its handler.
  // `answer` is copied too, which is cheap: two pointers to text and one to a function.
  callback.On(answer.method, [=](const JavaValues& given) { promise.Complete(Convert(answer, given)); });
  // An exception from here goes to the caller of Ask and not into the Result, because Convert
  // catches just what goes wrong in reading the answer.
  sdk.Call(method, arguments..., callback);
  return promise.GetResult();
}

// Has a JavaObject of its own and no pointer to DravonSdkAndroidImpl, so it doesn't depend on how
// long that object lives.
class DravonAndroidLeaderboard : public SdkApi::Leaderboards {
 public:
  explicit DravonAndroidLeaderboard(JavaObject dvgSdk) : dvgSdk(std::move(dvgSdk)) {}

  engine::Result<LeaderboardEntriesResult> GetTopEntries(const std::string& leaderboardName, int maxEntries) override {
    Log("GetTopEntries leaderboardName " + leaderboardName + " maxEntries " + std::to_string(maxEntries));
    return Ask(dvgSdk, DravonJavaConverter::leaderboardEntries, "getTopEntries", leaderboardName, maxEntries);
  }
  engine::Result<LeaderboardEntriesResult> GetMoreEntries(const std::string& leaderboardName, int maxEntries,
                                                          const std::string& cursor,
                                                          FetchDirection direction) override {
    Log("GetMoreEntries leaderboardName " + leaderboardName + " maxEntries " + std::to_string(maxEntries) + " cursor " +
        cursor);
    // Java takes the cursor before maxEntries, the other way round than this method. Ask passes
    // the arguments on in the order given, so keep it.
    return Ask(dvgSdk, DravonJavaConverter::leaderboardEntries, "getMoreEntries", leaderboardName, cursor, maxEntries,
               direction);
  }
  engine::Result<LeaderboardEntriesResult> GetEntriesAroundCurrentPlayer(const std::string& leaderboardName,
                                                                         int maxEntries) override {
    Log("GetEntriesAroundCurrentPlayer leaderboardName " + leaderboardName + " maxEntries " +
        std::to_string(maxEntries));
    return Ask(dvgSdk, DravonJavaConverter::leaderboardEntries, "getEntriesAroundCurrentPlayer", leaderboardName,
               maxEntries);
  }
  engine::Result<LeaderboardEntryResult> GetCurrentPlayerEntry(const std::string& leaderboardName) override {
    Log("GetCurrentPlayerEntry leaderboardName " + leaderboardName);
    return Ask(dvgSdk, DravonJavaConverter::leaderboardEntry, "getCurrentPlayerEntry", leaderboardName);
  }
  engine::Result<LeaderboardInfoResult> GetLeaderboardInfo(const std::string& leaderboardName) override {
    Log("GetLeaderboardInfo leaderboardName " + leaderboardName);
    return Ask(dvgSdk, DravonJavaConverter::leaderboardInfo, "getLeaderboardInfo", leaderboardName);
  }

 private:
  JavaObject dvgSdk;
};

class DravonAndroidStats : public SdkApi::Stats {
 public:
  explicit DravonAndroidStats(JavaObject dvgSdk) : dvgSdk(std::move(dvgSdk)) {}

  engine::Result<Service::SubmitStatResult> SubmitStatNow(const Service::StatItem& statItem) override {
    Log("DravonAndroidStats SubmitStatNow: " + std::to_string(statItem.value));
    // Name and value travel as two arguments, and the answer brings them back as a StatItem.
    return Ask(dvgSdk, DravonJavaConverter::submitStat, "submitStatNow", statItem.name, statItem.value);
  }
  void SubmitStat(const Service::StatItem& statItem) override {
    Log("DravonAndroidStats SubmitStat: ");
    // No callback goes along, so whether the service took the value isn't reported back.
    dvgSdk.Call("submitStat", statItem.name, statItem.value);
  }
  engine::Result<Service::AggregatedStatResult> GetAggregatedStat(const std::string& statName) override {
    Log("DravonAndroidStats GetAggregatedStat  statName: " + statName);
    return Ask(dvgSdk, DravonJavaConverter::aggregatedStat, "getAggregatedStat", statName);
  }

 private:
  JavaObject dvgSdk;
};

}  // namespace

JavaObject DravonSdkAndroidImpl::NewDvgSdk() {
  JavaObject dvgSdk = JavaObject::New(DV_ENGINE_SDK_JAVA_OBJECT_NAME);
  Log("SdkBridge calling init");
  // The application context lives as long as the process. An activity may be destroyed and made
  // anew, and would be kept in memory by whoever held on to it.
  dvgSdk.Call("init", JavaObject::Activity().Call<JavaObject>("getApplicationContext"));
  JavaProxy events("com.dravon.engine.api.DravonPluginCallback");
  // Runs on the thread on which Java calls, so it does no more than queue the text. The receiver
  // gets the event later, from DispatchEventsToGameApp.
  events.On("onDvEvent", [](const JavaValues& arguments) {
    Log("DravonAndroidCallback onDvEvent");  // its text may hold an access token
    // Null is dropped here, because AddDravonEvent takes a text; empty text is dropped there.
    if (auto text = engine::FromJava<std::optional<std::string>>(arguments.at(0)))
      DravonEventSenderImpl::AddDravonEvent(*text);
  });
  dvgSdk.Call("registerDravonCallback", events);
  Log("SdkBridge init called");
  return dvgSdk;
}

void DravonSdkAndroidImpl::ShowDravonMenu(int location) {
  Log("DravonSdkAndroidImpl ShowDravonMenu");
  // The activity is asked for at each call and not kept, since Android may have replaced it in the
  // meantime. The location is one of the numbers in DravonSdk.h, such as 1 for TOP_LEFT.
  dvgSdk.Call("showDravonMenu", JavaObject::Activity(), location);
}
void DravonSdkAndroidImpl::HideDravonMenu() {
  Log("DravonSdkAndroidImpl HideDravonMenu");
  dvgSdk.Call("hideDravonMenu", JavaObject::Activity());
}
void DravonSdkAndroidImpl::ShowDravonAccessButton() {
  Log("DravonSdkAndroidImpl ShowDravonAccessButton");
  dvgSdk.Call("showDravonAccessButton", JavaObject::Activity());
}
void DravonSdkAndroidImpl::HideDravonAccessButton() {
  Log("DravonSdkAndroidImpl HideDravonAccessButton");
  dvgSdk.Call("hideDravonAccessButton", JavaObject::Activity());
}
void DravonSdkAndroidImpl::SetLocale(const DravonSdk::Locale& locale) {
  Log("DravonSdkAndroidImpl SetLocale");
  dvgSdk.Call("setLocale", locale.language, locale.country, locale.variant);
}

// Sets the guid and both versions before the reporter starts, so that a crash right after the
// start can already be reported with them.
void DravonSdkAndroidImpl::SetupCrashReporter() {
  using engine::CrashReports::Set;
  UpdateCrashReporterConfig();
  // Java may return null for a version, which is then reported as empty text.
  auto version = [&](const char* method) { return dvgSdk.Call<std::optional<std::string>>(method).value_or(""); };
  std::string nativeSdkVersion = version("getDvgSdkVersion"), engineSdkVersion = version("getEngineSdkVersion");
  Log("nativeSdkVersion " + nativeSdkVersion);
  Log("engineSdkVersion " + engineSdkVersion);
  Set("Dravon", "engineSdkVersion", engineSdkVersion);
  Set("Dravon", "nativeSdkVersion", nativeSdkVersion);
  // Fetched again, because UpdateCrashReporterConfig takes the guid from the config and keeps
  // nothing else.
  std::string projectId = GetCrashReporterConfig().projectId;
  // Also the case when Java has no config at all. The values set above remain, but the reporter
  // isn't started.
  if (projectId.empty()) return Log("SdkBridge has no project to report crashes to");
  engine::CrashReports::Start(projectId);
  Log("SdkBridge crash reporter started");
}

SdkApi::CrashReporterConfig DravonSdkAndroidImpl::GetCrashReporterConfig() {
  Log("DravonSdkAndroidImpl GetCrashReporterConfig");
  auto config = dvgSdk.Call<JavaObject>("getCrashReporterConfig");
  // The empty record has an empty projectId, which SetupCrashReporter takes as a reason not to
  // start, and an empty guid.
  if (!config) return {};
  auto result = DravonJavaConverter::ToCrashReporterConfig(config);
  Log("DravonSdkAndroidImpl guid " + result.guid);
  return result;
}

// Runs at setup and again when a sign-in or sign-out is delivered, so that later reports carry the
// guid of that moment. Without a config the guid becomes empty.
void DravonSdkAndroidImpl::UpdateCrashReporterConfig() {
  engine::CrashReports::Set("User", "guid", GetCrashReporterConfig().guid);
}

void DravonSdkAndroidImpl::LogHandledException(const std::exception& exception) {
  // Hands over the text of what() alone, so the type of the exception is lost unless the text
  // tells it.
  engine::CrashReports::Report(exception.what());
  Log(std::string("LogHandledException ") + exception.what());
}
void DravonSdkAndroidImpl::LeaveBreadcrumb(const std::string& message) {
  engine::CrashReports::LeaveBreadcrumb(message);
  Log("LeaveBreadcrumb " + message);
}

void DravonSdkAndroidImpl::OnPushToken(const std::string& pushDeviceToken) {
  Log("Android OnPushToken");
  dvgSdk.Call("onPushToken", pushDeviceToken);
}
void DravonSdkAndroidImpl::OnMessagingEvent(DravonMessaging::MessagingEventType eventType,
                                            const std::string& jsonString) {
  // The enum gives no numbers of its own, so they follow the order: PushNotificationDismissed is
  // 3. A new value put before it would shift that number.
  Log("Android OnMessagingEvent: " + NameOf(eventType) + " intVal=" + std::to_string(static_cast<int>(eventType)));
  dvgSdk.Call("onMessagingEvent", eventType, jsonString);
}
void DravonSdkAndroidImpl::OnDeeplinkReceived(const std::string& deepLinkURL, bool processedByGame) {
  Log("Android OnDeeplinkReceived:" + deepLinkURL + " processedByGame:" + (processedByGame ? "true" : "false"));
  dvgSdk.Call("onDeeplinkReceived", deepLinkURL, processedByGame);
}
void DravonSdkAndroidImpl::SendCLEvent(const std::string& clTypeName, const std::string& eventDataJson) {
  Log("DravonSdkAndroidImpl SendInGameEvent");
  dvgSdk.Call("sendCLEvent", clTypeName, eventDataJson);
}

// A new wrapper for each call costs little, as it holds nothing but the Java object.
std::shared_ptr<SdkApi::Leaderboards> DravonSdkAndroidImpl::GetLeaderboards() {
  return std::make_shared<DravonAndroidLeaderboard>(dvgSdk);
}
std::shared_ptr<SdkApi::Stats> DravonSdkAndroidImpl::GetStats() { return std::make_shared<DravonAndroidStats>(dvgSdk); }

engine::Result<GetSlotIdsResult> DravonSdkAndroidImpl::GetSlotIds() {
  Log("GetSlotIds:");
  return Ask(dvgSdk, DravonJavaConverter::getSlotIds, "getSlotIds");
}
engine::Result<SaveSlotResult> DravonSdkAndroidImpl::SaveSlot(const std::string& slotId, const SlotInfo& slotInfo) {
  Log("SaveSlot id: " + slotId);
  // Stays unset when the slot info has no data. Empty text instead would blur the difference
  // between no data and empty data.
  std::optional<std::string> data;
  // CloudSaveAnswer decodes the same format on the way back. Base64 makes 4 characters of 3 bytes,
  // so a save of 300 bytes travels as 400 characters.
  if (slotInfo.data) data = engine::ToBase64(*slotInfo.data);
  return Ask(dvgSdk, DravonJavaConverter::saveSlot, "saveSlot", slotId, data);
}
engine::Result<ReadSlotResult> DravonSdkAndroidImpl::ReadSlot(const std::string& slotId) {
  Log("ReadSlot id: " + slotId);
  return Ask(dvgSdk, DravonJavaConverter::readSlot, "readSlot", slotId);
}
engine::Result<DeleteSlotResult> DravonSdkAndroidImpl::DeleteSlot(const std::string& slotId) {
  Log("DeleteSlot id: " + slotId);
  return Ask(dvgSdk, DravonJavaConverter::deleteSlot, "deleteSlot", slotId);
}
engine::Result<ResolveConflictResult> DravonSdkAndroidImpl::ResolveConflict(const std::string& slotId,
                                                                            CloudSaveResolution resolution) {
  Log("ResolveConflict id: " + slotId + ", resolution: " + NameOf(resolution));
  // Java answers through the same callback interface as for reading and saving, but
  // ToResolveConflictResult keeps just the status.
  return Ask(dvgSdk, DravonJavaConverter::resolveConflict, "resolveConflict", slotId, resolution);
}

// Takes the player straight from the return value of the Java call, with no callback or promise. A
// null object means that there is no player to give.
std::optional<PlayerIdentity> DravonSdkAndroidImpl::GetCurrentPlayer() {
  Log("GetCurrentPlayer");
  auto player = dvgSdk.Call<JavaObject>("getCurrentPlayer");
  if (!player) return {};
  return PlayerIdentity{player.Call<std::string>("getPlayerId"), player.Call<std::optional<std::string>>("getHandle")};
}
engine::Result<GetPlayerIdentitiesResult> DravonSdkAndroidImpl::GetPlayerIdentities(
    const std::vector<std::string>& playerIds) {
  std::string names;
  // Builds the list for the log: the ids "a" and "b" give "a, b".
  for (const std::string& id : playerIds) names += (names.empty() ? "" : ", ") + id;
  Log("calling GetPlayerIdentities " + names);
  // The ids go out as they are, duplicates too. The answer is a map by id, so an id asked for
  // twice has one entry there.
  return Ask(dvgSdk, DravonJavaConverter::getPlayerIdentities, "getPlayerIdentities", playerIds);
}

}  // namespace Dravon
