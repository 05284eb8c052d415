#include <gtest/gtest.h>
#include <sys/mman.h>
#include <sys/wait.h>

#include <csignal>

#include "engine/files/Document.h"
#include "services/DravonManager.h"
#include "services/SaveGame.h"
#include "services/SaveGameManager.h"
#include "services/sdk/DravonEventSenderImpl.h"
#include "services/sdk/DravonSdkDummyImpl.h"
#include "services/sdk/SdkProvider.h"
#include "support/Logged.h"
#include "support/SteppedByHand.h"

using namespace DravonCloudSave;
using GameServices::SaveGameWrapper;
using Status = CloudSaveStatus;

namespace {

/// What a save holds is told by its pearls; -1 when it is none.
int PearlsOf(const std::string& text) {
  auto save = engine::Document::Read<SaveGameWrapper>(text);
  return save ? save->Data.extraPearlsAccumulated : -1;
}

std::string SaveWith(int pearls, int day = 1) {
  SaveGameWrapper save;
  save.Data.extraPearlsAccumulated = pearls;
  save.LastUpdated = *engine::Date::FromText("2026-03-0" + std::to_string(day) + "T12:00:00Z");
  return save.ToText();
}

/// Keeps a slot for each player, and answers as a test wishes.
struct Service : Dravon::DravonSdkDummyImpl {
  std::map<std::string, std::string> slots{{"ann", SaveWith(100, 2)}, {"bob", SaveWith(7)}};
  std::string player = "ann";
  std::optional<std::string> elsewhere;  // what the player's other device has saved meanwhile
  Status status = Status::Ok;
  bool isSlow = false;
  std::vector<std::function<void()>> slowAnswers;
  int writes = 0;

  template <class Answer>
  engine::Result<Answer> Reply(Answer answer) {
    if (answer.status == Status::Ok) answer.status = status;
    if constexpr (requires { answer.conflictResolution; })
      if (elsewhere && status == Status::Ok) {
        answer.status = Status::SlotConflict;
        answer.conflictResolution = {Slot(slots[player]), Slot(*elsewhere)};
      }
    engine::Promise<Answer> promise;
    if (isSlow)
      slowAnswers.push_back([=] { promise.Complete(answer); });
    else
      promise.Complete(answer);
    return promise.GetResult();
  }
  static SlotInfo Slot(const std::string& text) { return {engine::Bytes(text.begin(), text.end())}; }

  engine::Result<GetSlotIdsResult> GetSlotIds() override {
    return Reply(GetSlotIdsResult{.status = Status::Ok, .slotIds = std::vector<std::string>{"1"}});
  }
  engine::Result<ReadSlotResult> ReadSlot(const std::string&) override {
    return Reply(ReadSlotResult{.status = Status::Ok, .slotInfo = Slot(slots[player]), .conflictResolution = {}});
  }
  engine::Result<SaveSlotResult> SaveSlot(const std::string&, const SlotInfo& slot) override {
    ++writes;
    if (status == Status::Ok && !elsewhere) slots[player].assign(slot.data->begin(), slot.data->end());
    return Reply(SaveSlotResult());
  }
  engine::Result<ResolveConflictResult> ResolveConflict(const std::string&, CloudSaveResolution resolution) override {
    if (resolution == CloudSaveResolution::KeepRemote) slots[player] = *elsewhere;
    elsewhere.reset();
    return Reply(ResolveConflictResult());
  }
};

struct Saving : testing::Test, SteppedByHand {
  using SteppedByHand::Run;

  ~Saving() override {
    engine::Frames::Quit();
    Dravon::SdkProvider::SetSdk(nullptr);
    std::filesystem::remove_all(aside);
  }

  void Start() {
    engine::Frames::Quit();
    std::filesystem::remove_all(aside);
    auto made = std::make_unique<Service>();
    service = made.get();
    Dravon::SdkProvider::SetSdk(std::move(made));
    DravonManager::Begin("UI_SplashScreen");
  }
  void SignIn(const std::string& player) {
    service->player = player;
    Dravon::DravonEventSenderImpl::AddDravonEvent(
        R"({"eventId": "onUserStateChange", "eventMsg": "{\"currentProfile\": {\"gamerProfileId\": \")" + player +
        R"(\", \"locale\": {\"language\": \"en\", \"country\": \"GB\"}}}"})");
    Run(0.1f);
  }
  static void Find(int pearls) {
    SaveGame::AddExtraPearlsAccumulated(pearls);
    SaveGame::Save();
  }
  int PutAside() const {
    std::error_code none;
    return static_cast<int>(std::distance(std::filesystem::directory_iterator(aside, none), {}));
  }

  Service* service = nullptr;
  const engine::Path aside = engine::Files::DataFolder() / "replaced saves";
};

}  // namespace

TEST_F(Saving, BeginsWithWhatIsStored) {
  struct Case {
    const char* name;
    std::string stored;
    std::optional<std::string> elsewhere;
    Status status;
    int playsWith, keeps, aside;  // pearls; after she has found one more
  };
  const Case cases[] = {
      {"a new player", "", {}, Status::Ok, 0, 1, 0},
      {"a save", SaveWith(100), {}, Status::Ok, 100, 101, 0},
      {"no save", "{\"Data\": ", {}, Status::Ok, 0, 1, 1},
      {"a later save elsewhere", SaveWith(100, 1), SaveWith(50, 2), Status::Ok, 50, 51, 1},
      {"an older save elsewhere", SaveWith(100, 2), SaveWith(50, 1), Status::Ok, 100, 101, 1},
      {"no save elsewhere", SaveWith(100), "moon", Status::Ok, 100, 101, 1},
      {"no network: what was never read is never written over", SaveWith(100), {}, Status::ErrorNetwork, 0, 100, 0},
  };
  for (const Case& one : cases) {
    SCOPED_TRACE(one.name);
    Logged log;
    Start();
    service->slots["ann"] = one.stored;
    service->elsewhere = one.elsewhere;
    service->status = one.status;
    SignIn("ann");
    EXPECT_EQ(SaveGame::ExtraPearlsAccumulated(), one.playsWith);
    service->status = Status::Ok;
    Find(1);
    Run(0.1f);
    EXPECT_EQ(PearlsOf(service->slots["ann"]), one.keeps);
    EXPECT_EQ(PutAside(), one.aside);
  }
}

TEST_F(Saving, LosesNothingWhateverTheServiceDoes) {
  struct Case {
    const char* name;
    void (*happens)(Saving&, Service&);
    int annKeeps, writes, aside;
  };
  const Case cases[] = {
      {"nothing", [](Saving&, Service&) { Find(5); }, 105, 1, 0},
      {"a conflict in the middle of play",
       [](Saving&, Service& service) {
         service.elsewhere = SaveWith(700, 9);
         Find(5);
       },
       105, 2, 1},
      {"a full disk, for a while",
       [](Saving& game, Service& service) {
         service.status = Status::ErrorIO;
         Find(5);
         game.Run(1);
         service.status = Status::Ok;
         engine::Scenes::Load("empty");
       },
       105, 2, 0},
      {"many saves at once",
       [](Saving& game, Service& service) {
         service.isSlow = true;
         for (int i = 0; i < 5; ++i) Find(1);
         game.Run(1);
         service.isSlow = false;
         service.slowAnswers.front()();
       },
       105, 2, 0},
      {"an answer that never comes, or too late",
       [](Saving& game, Service& service) {
         service.isSlow = true;
         Find(1);
         game.Run(31);
         service.isSlow = false;
         Find(4);
         service.status = Status::ErrorNetwork;
         service.slowAnswers.front()();
       },
       105, 2, 0},
      {"the end of the program",
       [](Saving&, Service& service) {
         service.isSlow = true;
         Find(1);
         service.isSlow = false;
         std::thread([answer = service.slowAnswers.front()] { answer(); }).join();
         Find(4);
         engine::Frames::Quit();
       },
       105, 2, 0},
      {"another player",
       [](Saving& game, Service&) {
         Find(5);
         game.SignIn("bob");
         EXPECT_FALSE(DravonManager::UserIsAuthenticated());
         Find(1000);  // nobody's
         game.Run(0.5f);
         EXPECT_EQ(engine::Scenes::ActiveName(), "UI_SplashScreen");
         game.SignIn("bob");
         EXPECT_EQ(SaveGame::ExtraPearlsAccumulated(), 7);
       },
       105, 1, 1},
  };
  for (const Case& one : cases) {
    SCOPED_TRACE(one.name);
    Logged log;
    Start();
    SignIn("ann");
    one.happens(*this, *service);
    Run(0.2f);
    EXPECT_EQ(PearlsOf(service->slots["ann"]), one.annKeeps);
    EXPECT_EQ(PearlsOf(service->slots["bob"]), 7);
    EXPECT_EQ(service->writes, one.writes);
    EXPECT_EQ(PutAside(), one.aside);
  }
}

TEST_F(Saving, SheHasWhatSheHad) {
  Logged log;
  std::filesystem::remove_all(engine::Files::DataFolder() / "cloud");
  for (int run = 0; run < 3; ++run) {
    Dravon::SdkProvider::SetSdk(nullptr);  // the desktop's own service
    DravonManager::Begin("1-1");
    EXPECT_EQ(SaveGame::ExtraPearlsAccumulated(), run * 5);
    Find(5);
    engine::Frames::Quit();
  }
}

// At every moment the file is the last save that was written, or the one after it. A program that is killed leaves it
// so.
TEST(SavedFiles, SurviveSuddenEnds) {
  const engine::Path file = engine::Files::DataFolder() / "killed save";
  auto* written = static_cast<std::atomic<int>*>(
      mmap(nullptr, sizeof(std::atomic<int>), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
  ASSERT_TRUE(engine::Files::Write(file, SaveWith(*written = 0)));
  auto look = [&] {
    int before = *written, found = PearlsOf(engine::Files::ReadText(file).value_or(""));
    EXPECT_TRUE(found >= before && found <= *written + 1) << found << " in place of " << before;
    return found;
  };
  using Clock = std::chrono::steady_clock;
  for (auto start = Clock::now(); Clock::now() - start < std::chrono::seconds(1);) {  // some thousand times
    int before = *written;
    pid_t game = fork();
    if (game == 0)
      for (int pearls = before + 1;; ++pearls) {
        engine::Files::Write(file, SaveWith(pearls));
        *written = pearls;
      }
    while (*written == before) look();
    usleep(static_cast<useconds_t>(*written * 7 % 200));
    kill(game, SIGKILL);
    waitpid(game, nullptr, 0);
    *written = look();
  }
  munmap(written, sizeof(std::atomic<int>));
}
