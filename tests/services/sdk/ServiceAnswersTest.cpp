#include <gmock/gmock.h>

#include <atomic>
#include <random>
#include <thread>

#include "engine/java/JavaObject.h"
#include "services/sdk/DravonCloudSave.h"
#include "services/sdk/DravonEvent.h"
#include "services/sdk/DravonEventSenderImpl.h"
#include "services/sdk/DravonSdkAndroidImpl.h"
#include "services/sdk/SdkProvider.h"
#include "support/Logged.h"

using namespace DravonCloudSave;
using Status = CloudSaveStatus;
using engine::Bytes, engine::JavaObject, engine::JavaProxy, engine::JavaValue, engine::JavaValues;

namespace {

/// A service that a test makes up. The game talks to it in place of the desktop's.
class OtherService {
 public:
  /// `answer` gets the callback that each question brings.
  explicit OtherService(std::function<void(const JavaObject& callback, const JavaValues& arguments)> answer) {
    JavaProxy sdk("the test's service");
    for (const char* method : {"init", "registerDravonCallback"}) sdk.On(method, [](const JavaValues&) {});
    for (const char* none : {"getCrashReporterConfig", "getDvgSdkVersion", "getEngineSdkVersion", "getCurrentPlayer"})
      sdk.On(none, [](const JavaValues&) { return JavaObject(); });
    for (const char* method : {"getSlotIds", "readSlot", "saveSlot", "deleteSlot", "resolveConflict",
                               "getPlayerIdentities", "getTopEntries", "getCurrentPlayerEntry", "submitStatNow"})
      sdk.On(method, [=](const JavaValues& arguments) { answer(std::get<JavaObject>(arguments.back()), arguments); });
    before = engine::RegisterJavaClass(name, [=] { return sdk; });
    Dravon::SdkProvider::SetSdk(nullptr);
  }
  ~OtherService() {
    engine::RegisterJavaClass(name, before);
    Dravon::SdkProvider::SetSdk(nullptr);
  }

 private:
  static constexpr const char* name = "com.dravon.engine.api.DvEngineSdk";
  std::function<JavaObject()> before;
};

JavaObject ObjectWithText(const std::string& text) {
  return JavaProxy("text").On("toString", [text](const JavaValues&) { return text; });
}

struct Listener : Dravon::Event::DravonEventReceiver, engine::Owner {
  void OnDravonUIVisible() override { ++events; }
  void OnDravonUIHidden() override {}
  void OnUserStateChange(const Dravon::DravonSdk::DravonSdkState&) override {}
  int events = 0;
};

std::optional<Bytes> BytesOf(std::optional<std::string> text) {
  return text ? std::optional(Bytes(text->begin(), text->end())) : std::nullopt;
}

}  // namespace

TEST(ServiceAnswers, BringTheContentsOfSlots) {
  struct Case {
    const char* name;
    JavaValue status, data, remote;
    Status readStatus;
    std::optional<std::string> local = {}, other = {};  // as the game gets them
  };
  const JavaObject null;
  const Case cases[] = {
      {"a save", 0, "aGk=", null, Status::Ok, "hi"},
      {"an empty one", 0, "", null, Status::Ok, ""},
      {"none", 0, null, null, Status::Ok},
      {"as an object", 0, ObjectWithText("aGk="), null, Status::Ok, "hi"},
      {"a conflict", 1, "aGk=", ObjectWithText("aG8="), Status::SlotConflict, "hi", "ho"},
      {"a conflict with nothing", 1, null, "", Status::SlotConflict, {}, ""},
      {"an unknown code", 4711, null, null, static_cast<Status>(4711)},
      {"a broken save", 0, "aGk", null, Status::ErrorInternal},
      {"a broken conflict", 1, "aGk=", "?", Status::ErrorInternal},
      {"no code", "fine", "aGk=", null, Status::ErrorUnknown},
  };
  for (const Case& one : cases) {
    SCOPED_TRACE(one.name);
    Logged log;
    OtherService service([&](const JavaObject& callback, const JavaValues&) {
      callback.Call("onResult", one.status, one.data, one.remote);
    });
    ReadSlotResult read = ReadSlot("1").Wait();
    SaveSlotResult saved = SaveSlot("1", {}).Wait();
    EXPECT_EQ(read.status, one.readStatus);
    EXPECT_EQ(read.slotInfo ? read.slotInfo->data : std::nullopt, BytesOf(one.local));
    for (auto& conflict : {read.conflictResolution, saved.conflictResolution}) {
      ASSERT_EQ(conflict.has_value(), one.readStatus == Status::SlotConflict);
      if (!conflict) continue;
      EXPECT_EQ(conflict->local.data, BytesOf(one.local));
      EXPECT_EQ(conflict->remote.data, BytesOf(one.other));
    }
  }
}

TEST(ServiceAnswers, MayLackPartsOfTheirObjects) {
  using namespace Dravon;
  Logged log;
  JavaObject answer;
  OtherService service([&](const JavaObject& callback, const JavaValues& arguments) {
    bool asksForPlayers = std::get_if<std::vector<std::string>>(&arguments.front());
    callback.Call(asksForPlayers ? "onGetPlayerIdentities" : "onResult", answer);
  });
  auto players = [] { return DravonPlayerIdentity::GetPlayerIdentities({"ann", "bob"}).Wait(); };
  EXPECT_EQ(players().status, RequestStatus::ErrorUnknown) << "no answer at all";
  EXPECT_EQ(Leaderboards::GetTopEntries("board", 1).Wait().status, LeaderboardStatus::ErrorUnknown);
  EXPECT_EQ(Stats::SubmitStatNow({"jumps", 1}).Wait().status, Stats::StatsStatus::ErrorUnknown);

  JavaProxy identities("identities");
  answer = identities.Has("status", 0).Has("description", JavaObject()).Has("playerIdentities", JavaObject());
  EXPECT_FALSE(players().identities);
  auto player = [](int status, const char* id, const JavaObject& handle) {
    return JavaProxy("player").Has("status", status).Has("playerId", std::string(id)).Has("handle", handle);
  };
  identities.Has("playerIdentities", engine::NewJavaList({player(0, "ann", ObjectWithText("Annie")),
                                                          player(1, "bob", {}), player(0, "eve", {})}));
  auto found = *players().identities;
  EXPECT_EQ(found.at("ann").playerIdentity->handle, "Annie");
  EXPECT_EQ(found.at("bob").status, PlayerIdentityStatus::NotFound);
  EXPECT_FALSE(found.at("bob").playerIdentity);
  EXPECT_FALSE(found.at("eve").playerIdentity->handle);

  JavaProxy page("page");
  answer = page.Has("status", 0).Has("startCursor", std::string("a")).Has("endCursor", JavaObject());
  page.Has("hasMoreBeforeStart", false).Has("hasMoreAfterEnd", true).Has("entries", JavaObject());
  page.Has("position", 4).Has("rank", 5).Has("score", int64_t{1} << 40).Has("playerId", std::string("ann"));
  page.Has("handle", std::string());
  EXPECT_FALSE(Leaderboards::GetTopEntries("board", 1).Wait().page) << "no way on from it";
  page.Has("endCursor", std::string("b"));
  EXPECT_TRUE(Leaderboards::GetTopEntries("board", 1).Wait().page->leaderboardEntries.empty());
  LeaderboardEntryResult own = Leaderboards::GetCurrentPlayerEntry("board").Wait();
  EXPECT_EQ(own.entry->score, int64_t{1} << 40);
  EXPECT_FALSE(own.entry->playerIdentity.handle) << "an empty name is none";
  page.Has("status", 2000);
  EXPECT_FALSE(Leaderboards::GetCurrentPlayerEntry("board").Wait().entry);
}

// Many threads ask. Others answer, in any order: late, twice, or never. Meanwhile they send events to the main thread.
TEST(ServiceAnswers, ComeFromAnyThreadInAnyOrder) {
  Logged log;
  std::mutex mutex;
  std::vector<std::function<void()>> answers;
  OtherService service([&](const JavaObject& callback, const JavaValues& arguments) {
    std::lock_guard lock(mutex);
    answers.push_back([=] { callback.Call("onResult", 1003, arguments.front(), JavaObject()); });
  });
  constexpr int askerCount = 4, questions = 300;
  std::atomic<int> asking = askerCount, answered = 0, missed = 0;

  std::vector<std::thread> threads;
  for (int i = 0; i < 3; ++i)
    threads.emplace_back([&, random = std::minstd_rand(i + 1)]() mutable {
      for (;;) {
        std::unique_lock lock(mutex);
        if (answers.empty() && !asking) return;
        if (answers.empty()) {
          lock.unlock();
          std::this_thread::yield();
          continue;
        }
        std::swap(answers[random() % answers.size()], answers.back());
        auto answer = std::move(answers.back());
        answers.pop_back();
        lock.unlock();
        int fate = static_cast<int>(random() % 20);
        if (fate != 0) answer();
        if (fate == 1) answer();
        Dravon::DravonEventSenderImpl::AddDravonEvent(R"({"eventId": "onDravonUiVisible"})");
      }
    });
  for (int i = 0; i < askerCount; ++i)
    threads.emplace_back([&, i] {
      for (int question = 0; question < questions; ++question) {
        auto result = ReadSlot("YWFh");  // what it is answered with
        if (question % 3 == i % 3)
          result.ThenOnWorker([&](const ReadSlotResult& answer) {
            if (answer.slotInfo->data == BytesOf("aaa")) ++answered;
          });
        else if (auto answer = result.WaitFor(0.02f))
          answered += answer->status == Status::ErrorNetwork;
        else
          ++missed;
      }
      --asking;
    });
  Listener listener;
  Dravon::Event::RegisterEventReceiver(&listener);
  while (listener.events < askerCount * questions) Dravon::DravonEventSenderImpl::DispatchEventsToGameApp();
  for (std::thread& thread : threads) thread.join();
  engine::Tasks::Finish();
  EXPECT_GT(answered, askerCount * questions * 4 / 5);
  EXPECT_LE(answered + missed, askerCount * questions);
}
