/*
 * Builds a Java object whose methods are C++ functions around one shared Service. Requests with a
 * callback go into the Service's queue, and a worker answers them one by one: slots from
 * DesktopSlots, players and leaderboards from DesktopPlayers, statistics from a map in memory.
 * Signing in changes the profile and sends the game an event about it. The Java object's methods
 * own the Service, while the functions outside reach it through a weak pointer. Open has to come
 * before the game creates the class.
 */
#include "services/sdk/DesktopService.h"

#include <charconv>
#include <deque>
#include <mutex>

#include "engine/files/Base64.h"
#include "engine/files/Document.h"
#include "engine/java/JavaObject.h"
#include "engine/localisation/Localisation.h"
#include "kit/Platform.h"
#include "services/sdk/DesktopPlayers.h"
#include "services/sdk/DesktopSlots.h"
#include "services/sdk/DravonEvent.h"
#include "services/sdk/DravonEventSenderImpl.h"
#include "services/sdk/DvLog.h"
#include "services/sdk/ServiceLeaderboards.h"
#include "services/sdk/ServiceStats.h"

using Dravon::DravonSdk::DravonProfile, Dravon::Stats;
using DravonCloudSave::CloudSaveStatus, DravonCloudSave::CloudSaveResolution;
using engine::FromJava, engine::JavaObject, engine::JavaProxy, engine::JavaValues;

namespace {

using Text = std::optional<std::string>;

// Splits the language from the region: "pt-BR" gives "pt" and "BR". For "en" both positions stop
// at the length 2, so the region is empty and substr doesn't throw.
DravonProfile ProfileOf(const std::string& id) {
  std::string code = engine::Localisation::Code();  // like "en" or "pt-BR"
  size_t end = std::min(code.find('-'), code.size());
  return {id, "log-" + id, "secret-" + id, {code.substr(0, end), code.substr(std::min(end + 1, code.size())), {}}};
}

// The game's thread and the worker both use this. It must be owned by a shared_ptr, since Later
// takes one from shared_from_this to keep the Service alive until the queue is empty.
class Service : public std::enable_shared_from_this<Service> {
 public:
  void Listen(JavaObject listener) {
    std::unique_lock lock(mutex);
    events = std::move(listener);
    // SignIn locks the same mutex, which can't be locked twice by one thread.
    lock.unlock();
    SignIn("player");
  }

  void Send(const char* eventId, const std::string& eventMsg = "") {
    // Copies the listener under the lock but calls it without, because it may ask for the profile
    // again while it handles the event. Without a listener the event is dropped.
    std::unique_lock lock(mutex);
    JavaObject listener = events;
    lock.unlock();
    if (listener) listener.Call("onDvEvent", engine::Document::Write(Dravon::Event::DravonEvent{eventId, eventMsg}));
  }

  void SignIn(const std::string& id) {
    Dravon::DravonSdk::DravonSdkState state;
    // An empty id leaves the current profile empty, which is how the event reports a sign-out.
    if (!id.empty()) state.currentProfile = ProfileOf(id);
    std::unique_lock lock(mutex);
    // Swaps the profiles under one lock, so that the previous one in the event is the one that was
    // really replaced. The event goes out even if both have the same id.
    state.previousProfile = std::exchange(profile, state.currentProfile);
    lock.unlock();
    Send(Dravon::Event::ON_USER_STATE_CHANGE, engine::Document::Write(state));
  }

  std::string ProfileId() {
    std::lock_guard lock(mutex);
    return profile ? profile->gamerProfileId : "";
  }

  /// Gives answers on another thread, one after the other.
  void Later(std::function<void()> answer) {
    std::lock_guard lock(mutex);
    questions.push_back(std::move(answer));
    // Starts a worker task just when none is running. A second one would answer out of order and
    // touch the statistics at the same time.
    if (!std::exchange(isAnswering, true)) engine::Tasks::OnWorker([self = shared_from_this()] { self->AnswerAll(); });
  }

  std::map<std::string, int64_t> stats;  // only touched by answers

 private:
  void AnswerAll() {
    for (;;) {
      std::unique_lock lock(mutex);
      // Clears the flag under the same lock that found the queue empty. Otherwise a question could
      // arrive in between, see a running worker and wait until another one came.
      if (questions.empty()) return isAnswering = false, void();
      auto answer = std::move(questions.front());
      questions.pop_front();
      // Answers run unlocked, since they ask for the profile and may lead the game to put new
      // questions.
      lock.unlock();
      // An exception, as from a missing argument, ends this answer alone; the next question still
      // gets its turn.
      try {
        answer();
      } catch (const std::exception& error) {
        DvLog::Log(std::string("the desktop's games service: ") + error.what());
      }
    }
  }

  // Guards the four fields below it, but not the statistics.
  std::mutex mutex;
  JavaObject events;  // the game's, which hears of them
  // Empty while nobody is signed in.
  std::optional<DravonProfile> profile;
  std::deque<std::function<void()>> questions;
  bool isAnswering = false;
};

using SharedService = std::shared_ptr<Service>;

std::mutex currentMutex;
// Weak, so that this pointer doesn't keep a Service alive after the Java object and its pending
// answers are gone.
std::weak_ptr<Service> current;  // gone with the game's last use of it

// Null before the game has created the Java object and after it has let go of it, so callers must
// check.
SharedService Current() {
  std::lock_guard lock(currentMutex);
  return current.lock();
}

// Slots

engine::Path Folder(const std::string& profile) {
  return engine::Files::DataFolder() / "cloud" / engine::Files::NameFor(profile);
}

/// The status of every answer for now: `Ok`, or the error that a file asks for.
CloudSaveStatus Trouble(const std::string& profile) {
  // The file is read anew for each request, so errors can be switched on and off while the game
  // runs. Without a file, or without a number in it, from_chars leaves the status at 0; "1003"
  // becomes that status.
  if (profile.empty()) return CloudSaveStatus::ErrorUserProfileNotSelected;
  int32_t status = 0;
  std::string text = engine::Files::ReadText(Folder(profile) / "error").value_or("");
  std::from_chars(text.data(), text.data() + text.size(), status);
  return static_cast<CloudSaveStatus>(status);
}

// No data stays nothing instead of becoming an empty text, so the callback can tell an empty slot
// from a slot with zero bytes.
Text ToText(const std::optional<engine::Bytes>& data) {
  return data ? std::optional(engine::ToBase64(*data)) : std::nullopt;
}

/// A method whose first argument is a slot, and whose last one is the callback.
template <class Answer>
auto OnSlot(const SharedService& service, Answer answer) {
  // Runs on the caller's thread and merely queues the work.
  return [=](const JavaValues& arguments) {
    // Takes the profile when the question is put, not when it is answered. A save that is still
    // queued when another profile signs in thus goes to the folder of the one who asked.
    service->Later([=, profile = service->ProfileId()] {
      DesktopSlots::Answer result{Trouble(profile), {}, {}};
      // With any trouble the files aren't touched, and the callback gets the status without data.
      if (result.status == CloudSaveStatus::Ok)
        result = answer(DesktopSlots(Folder(profile)), FromJava<std::string>(arguments.at(0)), arguments);
      FromJava<JavaObject>(arguments.back())
          .Call("onResult", result.status, ToText(result.data), ToText(result.remoteData));
    });
  };
}

DesktopSlots::Answer Read(const DesktopSlots& slots, const std::string& slot, const JavaValues&) {
  return slots.Read(slot);
}
DesktopSlots::Answer Save(const DesktopSlots& slots, const std::string& slot, const JavaValues& arguments) {
  auto text = FromJava<Text>(arguments.at(1));
  auto data = text ? engine::FromBase64(*text) : std::nullopt;
  // Text that isn't Base64 must stop here: without data, Save would take it for a request to empty
  // the slot. A null text does mean that and passes.
  if (text && !data) return {CloudSaveStatus::ErrorValidation, {}, {}};
  return slots.Save(slot, data);
}
DesktopSlots::Answer Delete(const DesktopSlots& slots, const std::string& slot, const JavaValues&) {
  return slots.Delete(slot);
}
DesktopSlots::Answer Resolve(const DesktopSlots& slots, const std::string& slot, const JavaValues& arguments) {
  return slots.Resolve(slot, FromJava<CloudSaveResolution>(arguments.at(1)));
}

// Does the same as OnSlot for a request without a slot, whose callback takes a list of names.
auto OnGetSlotIds(const SharedService& service) {
  return [=](const JavaValues& arguments) {
    service->Later([=, profile = service->ProfileId()] {
      CloudSaveStatus trouble = Trouble(profile);
      JavaValues ids;
      if (trouble == CloudSaveStatus::Ok) {
        auto known = DesktopSlots(Folder(profile)).Ids();
        // An unreadable folder is reported as an error, with an empty list beside it, so it can't
        // pass for a profile without saves.
        if (!known) trouble = CloudSaveStatus::ErrorIO;
        for (const std::string& id : known.value_or(std::vector<std::string>())) ids.emplace_back(id);
      }
      FromJava<JavaObject>(arguments.back()).Call("onResult", trouble, engine::NewJavaList(std::move(ids)));
    });
  };
}

// Players, leaderboards, statistics

/// A method that answers with one object. Its last argument is the callback.
template <class Answer>
auto OnRequest(const SharedService& service, Answer answer, const char* callbackMethod = "onResult") {
  return [=](const JavaValues& arguments) {
    // The answer is worked out on the worker and asks for the profile there, so unlike with slots
    // a sign-in in the meantime counts. The name of the callback method is kept as a bare pointer
    // and must outlive the request, as a literal does.
    service->Later(
        [=] { FromJava<JavaObject>(arguments.back()).Call(callbackMethod, JavaObject(answer(*service, arguments))); });
  };
}

JavaObject PlayerIdentities(Service&, const JavaValues& arguments) {
  return DesktopPlayers::Identities(FromJava<std::vector<std::string>>(arguments.at(0)));
}
// The leaderboard's name, the first argument, isn't looked at, since the entries are the same on
// each.
JavaObject TopEntries(Service& service, const JavaValues& arguments) {
  return DesktopPlayers::Entries(0, FromJava<int32_t>(arguments.at(1)), service.ProfileId());
}
JavaObject MoreEntries(Service& service, const JavaValues& arguments) {
  bool after = FromJava<Dravon::FetchDirection>(arguments.at(3)) == Dravon::FetchDirection::After;
  return DesktopPlayers::MoreEntries(FromJava<std::string>(arguments.at(1)), FromJava<int32_t>(arguments.at(2)), after,
                                     service.ProfileId());
}
JavaObject EntriesAround(Service& service, const JavaValues& arguments) {
  return DesktopPlayers::EntriesAround(FromJava<int32_t>(arguments.at(1)), service.ProfileId());
}
JavaObject CurrentEntry(Service& service, const JavaValues&) { return DesktopPlayers::EntryOf(service.ProfileId()); }
JavaObject LeaderboardInfo(Service&, const JavaValues& arguments) {
  return DesktopPlayers::Info(FromJava<std::string>(arguments.at(0)));
}

// Adds to the sum of the statistic, which starts at 0: after 5 and then 3, the second answer has 3
// as submitted and 8 as aggregated. Sums go by name alone, whichever profile is signed in, and
// last as long as the Service. Must run on the worker.
JavaObject SubmitStat(Service& service, const JavaValues& arguments) {
  auto name = FromJava<std::string>(arguments.at(0));
  auto value = FromJava<int64_t>(arguments.at(1));
  return JavaProxy("StatsResult")
      .Has("status", Stats::StatsStatus::Ok)
      .Has("statName", name)
      .Has("submittedStatValue", value)
      .Has("aggregatedStatValue", service.stats[name] += value);
}
JavaObject AggregatedStat(Service& service, const JavaValues& arguments) {
  auto name = FromJava<std::string>(arguments.at(0));
  // Looks the name up without creating it, so a statistic never submitted stays unknown and is
  // answered with an error status and 0.
  auto found = service.stats.find(name);
  bool isKnown = found != service.stats.end();
  return JavaProxy("StatsResult")
      .Has("status", isKnown ? Stats::StatsStatus::Ok : Stats::StatsStatus::ErrorStatValueNotFound)
      .Has("statName", name)
      .Has("aggregatedStatValue", isKnown ? found->second : int64_t{0});
}

// Null when nobody is signed in. The object keeps the id it was made with, even if another profile
// signs in later.
JavaObject NewCurrentPlayer(const std::string& id) {
  if (id.empty()) return {};
  JavaProxy player("PlayerIdentity");
  player.On("getPlayerId", [id](const JavaValues&) { return id; });
  player.On("getHandle", [id](const JavaValues&) { return DesktopPlayers::HandleOf(id); });
  return player;
}

JavaObject NewCrashReporterConfig(const std::string& profile) {
  JavaProxy config("CrashReporterConfig");
  config.On("getProjectId", [](const JavaValues&) { return std::string("desktop"); });
  config.On("getGuid", [profile](const JavaValues&) { return ProfileOf(profile).loggingId; });
  config.On("getAbTestCount", [](const JavaValues&) { return 0; });
  return config;
}

JavaObject NewSdk() {
  auto service = std::make_shared<Service>();
  {
    // From here on SignIn and the splash scene reach this Service, even if an older Java object
    // still has its own.
    std::lock_guard lock(currentMutex);
    current = service;
  }
  JavaProxy sdk("com.dravon.engine.api.DvEngineSdk");
  // These exist so that the game can call them; they do nothing.
  for (const char* ignored : {"init", "showDravonAccessButton", "hideDravonAccessButton", "setLocale", "onPushToken",
                              "onMessagingEvent", "onDeeplinkReceived", "sendCLEvent"})
    sdk.On(ignored, [](const JavaValues&) {});
  for (const char* version : {"getDvgSdkVersion", "getEngineSdkVersion"})
    sdk.On(version, [](const JavaValues&) { return std::string("desktop"); });
  // The first sign-in happens within this call, so the listener gets its event before the call
  // returns.
  sdk.On("registerDravonCallback",
         [=](const JavaValues& arguments) { service->Listen(FromJava<JavaObject>(arguments.at(0))); });
  sdk.On("showDravonMenu", [=](const JavaValues&) { service->Send(Dravon::Event::ON_DRAVON_UI_VISIBLE); });
  sdk.On("hideDravonMenu", [=](const JavaValues&) { service->Send(Dravon::Event::ON_DRAVON_UI_HIDDEN); });
  // This method and the next answer at once on the caller's thread, without the queue.
  sdk.On("getCrashReporterConfig", [=](const JavaValues&) { return NewCrashReporterConfig(service->ProfileId()); });
  sdk.On("getCurrentPlayer", [=](const JavaValues&) { return NewCurrentPlayer(service->ProfileId()); });

  sdk.On("getSlotIds", OnGetSlotIds(service));
  sdk.On("readSlot", OnSlot(service, Read)).On("saveSlot", OnSlot(service, Save));
  sdk.On("deleteSlot", OnSlot(service, Delete)).On("resolveConflict", OnSlot(service, Resolve));

  sdk.On("getPlayerIdentities", OnRequest(service, PlayerIdentities, "onGetPlayerIdentities"));
  sdk.On("getTopEntries", OnRequest(service, TopEntries)).On("getMoreEntries", OnRequest(service, MoreEntries));
  sdk.On("getEntriesAroundCurrentPlayer", OnRequest(service, EntriesAround));
  sdk.On("getCurrentPlayerEntry", OnRequest(service, CurrentEntry));
  sdk.On("getLeaderboardInfo", OnRequest(service, LeaderboardInfo));
  sdk.On("submitStatNow", OnRequest(service, SubmitStat));
  // Has no callback, but goes through the queue as well, so a later question for the sum already
  // includes it.
  sdk.On("submitStat", [=](const JavaValues& arguments) { service->Later([=] { SubmitStat(*service, arguments); }); });
  sdk.On("getAggregatedStat", OnRequest(service, AggregatedStat));
  return sdk;
}

// On the splash scene the game has forgotten who plays, and waits for a player.
void OnSceneLoaded(std::string_view name) {
  if (name != "UI_SplashScreen") return;
  if (SharedService service = Current())
    service->SignIn(service->ProfileId().empty() ? "player" : service->ProfileId());
}

}  // namespace

void DesktopService::Open() {
  engine::RegisterJavaClass("com.dravon.engine.api.DvEngineSdk", NewSdk);
  // Never deleted, so the owner of the scene handler lasts as long as the program.
  static auto* owner = new engine::Owner;
  engine::Scenes::onLoaded.Add({owner, OnSceneLoaded});
}

void DesktopService::SignIn(const std::string& profileId) {
  if (SharedService service = Current()) service->SignIn(profileId);
}
