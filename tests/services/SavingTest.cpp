#include <gtest/gtest.h>
#include <sys/mman.h>
#include <sys/wait.h>

#include <csignal>

#include "engine/device/Screen.h"
#include "engine/files/Document.h"
#include "engine/input/Input.h"
#include "engine/interface/Interface.h"
#include "engine/localisation/Localisation.h"
#include "engine/scene/Templates.h"
#include "engine/sound/Mixer.h"
#include "heroine/Heroine.h"
#include "services/AchievementsSystem.h"
#include "services/DravonManager.h"
#include "services/GamePlayerPrefs.h"
#include "services/LocaleManager.h"
#include "services/SaveGame.h"
#include "services/SaveGameManager.h"
#include "services/sdk/DravonEventSenderImpl.h"
#include "services/sdk/DravonSdkDummyImpl.h"
#include "services/sdk/SdkProvider.h"
#include "stage/CurrentGameData.h"
#include "stage/Goal.h"
#include "support/Logged.h"
#include "support/SteppedByHand.h"
#include "ui/pages/UIPopup.h"
#include "ui/pages/UIPopupCloudSave.h"

using namespace DravonCloudSave;
using GameServices::SaveGameWrapper;
using Status = CloudSaveStatus;

namespace {

/// The pearls in a save, by which these tests tell saves apart; -1 when the text is not a save.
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

/// A service that keeps a slot for each player, and answers as a test wishes.
struct Service : Dravon::DravonSdkDummyImpl {
  std::map<std::string, std::string> slots{{"ann", SaveWith(100, 2)}, {"bob", SaveWith(7)}};
  std::string player = "ann";
  std::optional<std::string> elsewhere;  // what the player's other device has saved meanwhile
  Status status = Status::Ok;
  bool isSlow = false, throws = false, resolves = true;
  std::vector<std::function<void()>> slowAnswers;
  int writes = 0;

  template <class Answer>
  engine::Result<Answer> Reply(Answer answer) {
    if (throws) throw std::runtime_error("java.lang.IllegalStateException");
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
    return Reply(GetSlotIdsResult{.status = Status::Ok, .slotIds = std::vector<std::string>{"0", "1"}});
  }
  engine::Result<ReadSlotResult> ReadSlot(const std::string& id) override {
    std::string text = id == "1" ? slots[player] : SaveWith(-2);
    return Reply(ReadSlotResult{.status = Status::Ok, .slotInfo = Slot(text), .conflictResolution = {}});
  }
  engine::Result<SaveSlotResult> SaveSlot(const std::string&, const SlotInfo& slot) override {
    ++writes;
    if (status == Status::Ok && !elsewhere && !throws) slots[player].assign(slot.data->begin(), slot.data->end());
    return Reply(SaveSlotResult());
  }
  engine::Result<ResolveConflictResult> ResolveConflict(const std::string&, CloudSaveResolution resolution) override {
    if (!resolves) return Reply(ResolveConflictResult{Status::ErrorNetwork});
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
    Forget();
  }

  /// Starts the game on a new device.
  void Start() {
    engine::Frames::Quit();
    Forget();
    auto made = std::make_unique<Service>();
    service = made.get();
    Dravon::SdkProvider::SetSdk(std::move(made));
    DravonManager::Begin("UI_SplashScreen");
  }
  /// Starts it again on the same device.
  void StartAgain() {
    engine::Frames::Quit();
    DravonManager::Begin("UI_SplashScreen");
    SignIn("ann");
  }
  void Forget() const {
    for (const char* folder : {"replaced saves", "progress"})
      std::filesystem::remove_all(engine::Files::DataFolder() / folder);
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
  static int PutAside() {
    std::error_code none;
    return static_cast<int>(
        std::distance(std::filesystem::directory_iterator(engine::Files::DataFolder() / "replaced saves", none), {}));
  }

  Service* service = nullptr;
};

}  // namespace

TEST_F(Saving, BeginsWithWhatIsStored) {
  struct Case {
    const char* name;
    std::string stored;
    std::optional<std::string> elsewhere;
    int playsWith, keeps, aside;  // pearls; after she has found one more
  };
  const Case cases[] = {
      {"a new player", "", {}, 0, 1, 0},
      {"a save", SaveWith(100), {}, 100, 101, 0},
      {"one of a newer version", R"({"Data": {"extraPearlsAccumulated": 100, "wings": [2]}})", {}, 100, 101, 1},
      {"one that has a list where a number was",
       R"({"Data": {"extraPearlsAccumulated": 100, "lastStoryStageEnteredConsecutiveCount": [1, 2]}})",
       {},
       100,
       101,
       1},
      {"no save", "{\"Data\": ", {}, 0, 1, 1},
      {"one elsewhere, too: the slot waits for her choice", SaveWith(100), SaveWith(50, 2), 100, 100, 0},
      {"one elsewhere alone", "", SaveWith(50), 50, 51, 0},
      {"no save elsewhere", SaveWith(100), "moon", 100, 101, 1},
  };
  for (const Case& one : cases) {
    SCOPED_TRACE(one.name);
    Logged log;
    Start();
    service->slots["ann"] = one.stored;
    service->elsewhere = one.elsewhere;
    SignIn("ann");
    EXPECT_EQ(SaveGame::ExtraPearlsAccumulated(), one.playsWith);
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
    int writes, aside;
  };
  const Case cases[] = {
      {"nothing", [](Saving&, Service&) { Find(5); }, 1, 0},
      {"a full disk, for a while",
       [](Saving& game, Service& service) {
         service.status = Status::ErrorIO;
         Find(5);
         game.Run(1);
         service.status = Status::Ok;
         engine::Scenes::Load("empty");
       },
       2, 0},
      {"a fault in its own code",
       [](Saving& game, Service& service) {
         service.throws = true;
         Find(5);
         game.Run(1);
         service.throws = false;
         engine::Scenes::Load("empty");
       },
       2, 0},
      {"many saves at once",
       [](Saving& game, Service& service) {
         service.isSlow = true;
         for (int i = 0; i < 5; ++i) Find(1);
         game.Run(1);
         service.isSlow = false;
         service.slowAnswers.front()();
       },
       2, 0},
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
       2, 0},
      {"the end of the program",
       [](Saving&, Service& service) {
         service.isSlow = true;
         Find(1);
         service.isSlow = false;
         std::thread([answer = service.slowAnswers.front()] { answer(); }).join();
         Find(4);
         engine::Frames::Quit();
       },
       2, 0},
      {"another player",
       [](Saving& game, Service&) {
         Find(5);
         game.SignIn("");
         EXPECT_FALSE(DravonManager::UserIsAuthenticated());
         Find(1000);  // nobody's
         game.Run(0.5f);
         EXPECT_EQ(engine::Scenes::ActiveName(), "UI_SplashScreen");
         game.SignIn("bob");
         EXPECT_EQ(SaveGame::ExtraPearlsAccumulated(), 7);
       },
       1, 1},
      {"another player at once",
       [](Saving& game, Service&) {
         Find(5);
         game.SignIn("bob");
         game.Run(0.5f);
         EXPECT_EQ(SaveGame::ExtraPearlsAccumulated(), 7);
       },
       1, 0},
  };
  for (const Case& one : cases) {
    SCOPED_TRACE(one.name);
    Logged log;
    Start();
    SignIn("ann");
    one.happens(*this, *service);
    Run(0.2f);
    EXPECT_EQ(PearlsOf(service->slots["ann"]), 105);
    EXPECT_EQ(PearlsOf(service->slots["bob"]), 7);
    EXPECT_EQ(service->writes, one.writes);
    EXPECT_EQ(PutAside(), one.aside);
  }
}

TEST_F(Saving, FindsItAllAtTheNextStart) {
  struct Case {
    const char* name;
    void (*happens)(Service&);  // before she finds five pearls
    void (*then)(Service&);     // before the next start
    int has, stored, aside;     // pearls, on the device and at the service
    int toChoose = -1;          // those of the other device
  };
  auto nothing = [](Service&) {};
  auto isAway = [](Service& service) { service.status = Status::ErrorNetwork; };
  auto isBack = [](Service& service) { service.status = Status::Ok; };
  const Case cases[] = {
      {"the service was away", isAway, isBack, 105, 105, 0},
      {"it is away now", nothing, isAway, 105, 105, 0},
      {"it never answered", [](Service& service) { service.isSlow = true; },
       [](Service& service) { service.isSlow = false, service.slots["ann"] = SaveWith(100, 2); }, 105, 105, 0},
      {"it comes back with an older copy", nothing, [](Service& service) { service.slots["ann"] = SaveWith(100, 2); },
       105, 105, 0},
      {"it has lost her save", nothing, [](Service& service) { service.slots["ann"] = ""; }, 105, 105, 0},
      {"it has spoilt her save", nothing, [](Service& service) { service.slots["ann"] = "{"; }, 105, 105, 1},
      {"it has an empty save", nothing, [](Service& service) { service.slots["ann"] = "{}"; }, 105, 105, 1},
      {"she has gone on elsewhere", nothing, [](Service& service) { service.slots["ann"] = SaveWith(700, 9); }, 700,
       700, 0},
      {"she has gone on here and elsewhere", isAway,
       [](Service& service) { service.status = Status::Ok, service.slots["ann"] = SaveWith(700, 9); }, 105, 700, 0,
       700},
      {"the service sees it, too", [](Service& service) { service.elsewhere = SaveWith(700, 9); }, nothing, 105, 100, 0,
       700},
  };
  for (const Case& one : cases) {
    SCOPED_TRACE(one.name);
    Logged log;
    Start();
    SignIn("ann");
    one.happens(*service);
    Find(5);
    Run(0.1f);
    engine::Frames::Quit();
    one.then(*service);
    StartAgain();
    EXPECT_EQ(SaveGame::ExtraPearlsAccumulated(), one.has);
    EXPECT_EQ(PearlsOf(service->slots["ann"]), one.stored);
    EXPECT_EQ(PutAside(), one.aside);

    auto toChoose = GameServices::SaveGameManager::ConflictToResolve();
    EXPECT_EQ(toChoose ? toChoose->Data.extraPearlsAccumulated : -1, one.toChoose);
    if (!VexaUI::UIPopupCloudSave::IsNeeded()) continue;
    Run(1);  // a question takes no answer before it can be read
    engine::Scenes::Find("elsewhere")->Require<engine::Button>().onClick();
    EXPECT_FALSE(VexaUI::UIPopupCloudSave::IsNeeded());
    Find(1);
    Run(0.1f);
    EXPECT_EQ(PearlsOf(service->slots["ann"]), 701);
    EXPECT_EQ(PutAside(), 1);
  }
}

// A swipe once began the game without the question, and a later one answered it.
TEST_F(Saving, OnlyATapChoosesBetweenTwoSaves) {
  Logged log;
  Start();
  SignIn("ann");
  service->elsewhere = SaveWith(700, 9);
  Find(5);
  Run(0.1f);
  engine::Scenes::Load("UI_PreGameMenu");
  auto swipe = [this](float height) {
    engine::Vector2 screen(engine::Screen::Width(), engine::Screen::Height());
    engine::Input::FingerDown(0, screen * engine::Vector2(0.3f, height));
    for (float x = 0.3f; x < 0.7f; x += 0.02f)
      engine::Input::FingerMove(0, screen * engine::Vector2(x, height)), Run(1 / 60.0f);
    engine::Input::FingerUp(0);
    Run(1.5f);
  };
  for (float height : {0.4f, 0.4f, 0.5f}) swipe(height);
  EXPECT_EQ(engine::Scenes::ActiveName(), "UI_PreGameMenu");
  EXPECT_TRUE(VexaUI::UIPopupCloudSave::IsNeeded());
  engine::Ref<Object> title = engine::Scenes::Find("landing");
  engine::Scenes::Find("elsewhere")->Require<engine::Button>().onClick();
  EXPECT_EQ(SaveGame::ExtraPearlsAccumulated(), 700);
  Run(3);
  EXPECT_FALSE(title) << "it begins anew with the save chosen";
  swipe(0.4f);
  EXPECT_NE(engine::Scenes::ActiveName(), "UI_PreGameMenu");
}

// The title once asked again and again, and never let her begin.
TEST_F(Saving, AsksOnceThoughTheServiceCannotHearTheAnswer) {
  for (const char* chosen : {"here", "elsewhere"}) {
    SCOPED_TRACE(chosen);
    Logged log;
    Start();
    SignIn("ann");
    service->elsewhere = SaveWith(700, 9);
    service->resolves = false;
    Find(5);
    Run(0.1f);
    engine::Scenes::Load("UI_PreGameMenu");
    Run(3);
    for (Object* save : engine::Scenes::Find("elsewhere")->Parent()->Children())
      if (save->name == chosen) save->Require<engine::Button>().onClick();
    Run(1);
    EXPECT_FALSE(VexaUI::UIPopupCloudSave::IsNeeded());
    GameServices::SaveGameManager::SaveIfRequested();
    Run(1);
    EXPECT_FALSE(VexaUI::UIPopupCloudSave::IsNeeded());
    service->resolves = true;
    engine::Scenes::Load("empty");
    Run(1);
    EXPECT_EQ(PearlsOf(service->slots["ann"]), chosen == std::string("here") ? 105 : 700);
  }
}

TEST_F(Saving, KeepsTheGoodCopyWhereTheOtherIsSpoilt) {
  const engine::Path here = engine::Files::DataFolder() / "progress" / (engine::Files::NameFor("ann") + ".json");
  for (const std::string text : {
           R"({})",
           R"({"Data": {"extraPearlsAccumulated": 3}})",
           R"({"LastUpdated": "2026-03-09T12:00:00Z"})",
           R"({"Data": 5, "LastUpdated": "2026-03-09T12:00:00Z"})",
           R"({"Data": {}, "LastUpdated": "2026-03-09T12:00:00Z"})",
       }) {
    SCOPED_TRACE(text);
    for (auto spoil : std::vector<std::function<void()>>{
             [&] { service->slots["ann"] = text; }, [&] { service->elsewhere = text; },
             [&] { service->elsewhere = std::exchange(service->slots["ann"], text), Forget(); },
             [&] { engine::Files::Write(here, R"({"Save": )" + text + R"(, "Sent": ["2026-03-09T12:00:00Z"]})"); }}) {
      Logged log;
      Start();
      SignIn("ann");
      Find(5);
      Run(0.1f);
      engine::Frames::Quit();
      spoil();
      StartAgain();
      EXPECT_EQ(SaveGame::ExtraPearlsAccumulated(), 105);
      Find(1);
      Run(0.1f);
      EXPECT_EQ(PearlsOf(service->slots["ann"]), 106);
    }
  }
}

// She plays on a new device, so only the service knows her save.
TEST_F(Saving, TakesALateAnswer) {
  Logged log;
  Start();
  service->status = Status::ErrorNetwork;
  SignIn("ann");
  EXPECT_FALSE(GameServices::SaveGameManager::IsReady()) << "the splash screen waits";
  service->status = Status::Ok;
  service->isSlow = true;
  Run(3);
  Find(1);  // and begins at last
  service->isSlow = false;
  service->slowAnswers.front()();
  Run(0.1f);
  EXPECT_EQ(SaveGame::ExtraPearlsAccumulated(), 100);
  EXPECT_EQ(PutAside(), 1);
}

// What she had won on these floors once counted for those that the late save named. And a game that she had muted was
// heard until the next scene.
TEST_F(Saving, ALateSaveLeavesARunWhereItBegan) {
  using enum CleanLevelLoader::StageNames;
  Start();
  SaveGameWrapper other;
  other.Data.levelGenerationData.activeBiomeStageName = S1_5;
  other.GameSettings.MusicVolume = other.GameSettings.SfxVolume = 0;
  other.LastUpdated = engine::Date::Now();
  service->slots["ann"] = other.ToText();
  service->isSlow = true;
  SignIn("ann");
  engine::Scenes::Load("1-7");
  Run(1);
  service->isSlow = false;
  service->slowAnswers.front()();
  Run(0.1f);
  EXPECT_TRUE(GameServices::SaveGameManager::IsReady());
  auto mixer = engine::Resources::Load<engine::Mixer>("_audio/_mixers/masterMixer");
  for (const char* group : {"Music", "SfxReverb", "SfxNoReverb"}) EXPECT_NEAR(mixer->Find(group)->gain, 0, 0.001f);
  ASSERT_TRUE(RunUntil(30, [] { return Heroine::Instance()->IsOnTheFloor() && Heroine::Instance()->CanDie(); }));
  CurrentGameData::SetPearls(120);
  Heroine::Instance()->DieOrGoInsideBubble();
  Run(4);
  EXPECT_TRUE(SaveGame::GetLevelGenerationData().HasBiomeData(S1_2));
  EXPECT_FALSE(SaveGame::GetLevelGenerationData().HasBiomeData(S1_5));
}

TEST_F(Saving, AnExhibitionPutsThePlayersSaveAside) {
  Start();
  SignIn("ann");
  Find(7);
  GamePlayerPrefs::SetIsKiosModeEnabled(true);
  EXPECT_EQ(SaveGame::ExtraPearlsAccumulated(), 0);
  EXPECT_EQ(PutAside(), 1);
  GamePlayerPrefs::SetIsKiosModeEnabled(false);
  GamePlayerPrefs::SetIsKiosModeEnabled(true);
  EXPECT_EQ(PutAside(), 1) << "an empty one is worth nothing";
  GamePlayerPrefs::SetIsKiosModeEnabled(false);

  Start();  // on a device that has yet to hear of her save
  service->isSlow = true;
  SignIn("ann");
  service->isSlow = false;
  service->slowAnswers.front()();
  GamePlayerPrefs::SetIsKiosModeEnabled(true);
  EXPECT_EQ(PutAside(), 1);
  GamePlayerPrefs::SetIsKiosModeEnabled(false);

  Start();  // the same, but she hears of it only when the exhibition has begun
  service->isSlow = true;
  SignIn("ann");
  GamePlayerPrefs::SetIsKiosModeEnabled(true);
  service->isSlow = false;
  service->slowAnswers.front()();
  Run(0.1f);
  EXPECT_EQ(PutAside(), 1);
  EXPECT_EQ(SaveGame::ExtraPearlsAccumulated(), 0);
  EXPECT_EQ(PearlsOf(service->slots["ann"]), 0);
  GamePlayerPrefs::SetIsKiosModeEnabled(false);
}

TEST_F(Saving, KeepsHerProgressFromRunToRun) {
  Logged log;
  Forget();
  std::filesystem::remove_all(engine::Files::DataFolder() / "cloud");
  for (int run = 0; run < 3; ++run) {
    Dravon::SdkProvider::SetSdk(nullptr);  // the desktop's own service
    Dravon::DravonEventSenderImpl::AddDravonEvent(R"({"eventId": "onSomethingNew"})");
    DravonManager::Begin("1-1");
    EXPECT_EQ(SaveGame::ExtraPearlsAccumulated(), run * 5);
    EXPECT_EQ(GameServices::SaveGameManager::CurrentSave().Achievements["Story_TreasureHoarder"], run * 2);
    Find(5);
    GameServices::SaveGameManager::WaitForAnswers(2);
    Achievements::AchievementsSystem::Increment("Story_TreasureHoarder", 2, false);  // far from a tier
    engine::Frames::Quit();
  }
}

// Each pearl counts for a trophy. With a slow service one save once led to the next, as long as she found some.
TEST_F(Saving, SendsNoSaveForEachPearl) {
  Start();
  SignIn("ann");
  engine::Scenes::Load("1-2");
  Run(1);
  service->isSlow = true;
  int before = service->writes;
  SaveGame::Save();
  for (int pearl = 1; pearl <= 3; ++pearl) {
    CurrentGameData::SetPearls(pearl);
    for (auto& answer : std::exchange(service->slowAnswers, {})) answer();
    Run(0.1f);
  }
  EXPECT_EQ(service->writes - before, 1);
  service->isSlow = false;
  GameServices::SaveGameManager::SaveIfRequested();
  EXPECT_EQ(service->writes - before, 2) << "the next pause keeps them";
}

TEST_F(Saving, KeepsWhatTheResultsWouldHaveShown) {
  struct Kept {
    SaveGameWrapper Save;
    void Store(engine::Document& document) { MEMBERS(document, Save); }
  };
  const std::function<SaveGameWrapper()> ends[] = {
      [&] {
        StartAgain();
        return GameServices::SaveGameManager::CurrentSave();
      },
      [&] {  // a phone ends it in the background, without a word
        engine::Device::onBackground();
        const engine::Path file = engine::Files::DataFolder() / "progress" / (engine::Files::NameFor("ann") + ".json");
        return engine::Document::Read<Kept>(*engine::Files::ReadText(file))->Save;
      },
  };
  for (const auto& endGame : ends) {
    Start();
    SignIn("ann");
    engine::Scenes::Load("1-2");
    Run(2);
    Goal::Instance()->SimulateTriggeredGoal();
    Run(0.5f);
    EXPECT_EQ(endGame().Achievements["Story_Lvl2_NewBeginnings"], 1);

    engine::Scenes::Load("1-7");
    Run(1);
    ASSERT_TRUE(RunUntil(30, [] { return Heroine::Instance()->IsOnTheFloor() && Heroine::Instance()->CanDie(); }));
    CurrentGameData::SetPearls(120);
    Heroine::Instance()->DieOrGoInsideBubble();
    Run(0.5f);
    EXPECT_EQ(endGame().Data.levelGenerationData.unlockingBiomeAccumulatedPearlScore, 120);
  }
}

TEST_F(Saving, StartingOverMakesANewSave) {
  Start();
  SignIn("ann");
  engine::Scenes::Load("1-1");
  Run(1);
  GameServices::GameSettings& settings = GameServices::GameSettings::Instance();
  settings.MusicVolume = 0;
  settings.HasSeenTrophyTutorial = true;
  LocaleManager::UpdateLocale("de");  // the games service keeps it
  Instantiate(engine::Templates::Find("_prefabs/_ui/menuSettings"), {})->Send("OnResetButtonPressed");
  for (int question = 0; question < 2; ++question) {
    Run(1);
    VexaUI::UIPopupChoice::Instance()->object().Send("OnConfirmButtonPressed");
  }
  Run(3);
  EXPECT_EQ(engine::Localisation::Code(), "de");
  Find(5);  // kept, though nobody has signed in anew
  StartAgain();
  EXPECT_EQ(SaveGame::ExtraPearlsAccumulated(), 5);
  EXPECT_FALSE(settings.HasSeenTrophyTutorial);
  EXPECT_EQ(settings.MusicVolume, 1);
}

// At every moment the file holds the last save that was written, or the one after it, even if the program is killed.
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
