#include <gmock/gmock.h>

#include "services/Leaderboards.h"
#include "services/PlayerIdentities.h"
#include "services/SaveGame.h"
#include "services/backend/BackendManager.h"
#include "services/backend/LocalBackend.h"
#include "services/backend/PersistentData.h"
#include "services/sdk/DravonSdkDummyImpl.h"
#include "services/sdk/SdkProvider.h"
#include "support/Logged.h"
#include "support/SteppedByHand.h"
#include "support/TemporaryFolder.h"
#include "ui/boards/UILeaderboards.h"
#include "ui/menu/UIMenuPage.h"
#include "ui/pages/UIScreenRoot.h"

using namespace GameServices;
using namespace Achievements::LeaderboardsSystem;
using Achievements::LeaderboardResult;
using testing::ElementsAre, testing::IsEmpty;

namespace {

struct CountingBackend : LocalBackend {
  Answer<Login> LoginWithCustomId(const std::string& customId) override {
    ++logins;
    return LocalBackend::LoginWithCustomId(customId);
  }
  Answer<std::vector<Row>> GetLeaderboardAroundPlayer(const std::string& playerId, const std::string& statistic,
                                                      int mostRows) override {
    ++pages;
    return LocalBackend::GetLeaderboardAroundPlayer(playerId, statistic, mostRows);
  }

  int logins = 0, pages = 0;
};

/// A service that knows the player, and all others whose ids don't begin with "x".
struct TestSdk : Dravon::DravonSdkDummyImpl {
  std::optional<Dravon::PlayerIdentity> GetCurrentPlayer() override { return player; }
  engine::Result<Dravon::GetPlayerIdentitiesResult> GetPlayerIdentities(const std::vector<std::string>& ids) override {
    if (ids[0] == "broken") throw std::runtime_error("java.lang.IllegalStateException");
    asked.push_back(ids.size());
    Dravon::GetPlayerIdentitiesResult answer{
        .status = Dravon::RequestStatus::Ok, .description = {}, .identities = {{}}};
    for (const std::string& id : ids)
      if (id[0] == 'x')
        (*answer.identities)[id] = {Dravon::PlayerIdentityStatus::NotFound, {}};
      else
        (*answer.identities)[id] = {Dravon::PlayerIdentityStatus::Ok, Dravon::PlayerIdentity{id, "name of " + id}};
    return engine::AnswerLater(answer);
  }

  std::optional<Dravon::PlayerIdentity> player;
  std::vector<size_t> asked;
};

struct BackendTest : testing::Test, SteppedByHand, engine::Owner {
  using SteppedByHand::Run;

  BackendTest() {
    engine::Files::SetDataFolder(folder.path);
    auto newSdk = std::make_unique<TestSdk>();
    sdk = newSdk.get();
    Dravon::SdkProvider::SetSdk(std::move(newSdk));
    Start();
  }
  ~BackendTest() override {
    BackendClient::Set(nullptr);
    Dravon::SdkProvider::SetSdk(nullptr);
    engine::Files::SetDataFolder(usualFolder);
  }

  /// Starts the program anew.
  void Start() {
    engine::Frames::Quit();
    auto client = std::make_unique<CountingBackend>();
    server = client.get();
    BackendClient::Set(std::move(client));
    manager = &engine::Scenes::New("backend")->Add<BackendManager>();
    manager->OnServicesReady.Add({this, [this] { ++ready; }});
  }
  void LogIn(const std::string& profile) {
    sdk->player = Dravon::PlayerIdentity{"id of " + profile, profile};
    manager->Authenticate(profile);
    Run(0.2f);
  }
  LeaderboardResult Ask(int newScore = -1) {
    std::optional<LeaderboardResult> answer;
    GetUpdatedLeaderboard("SkyStory", newScore, {this, [&](const LeaderboardResult& result) { answer = result; }});
    RunUntil(2, [&] { return answer.has_value(); });
    return answer.value();
  }
  /// The scores on the server, best first: "id of ann 500".
  std::vector<std::string> Scores() {
    std::vector<std::string> all;
    for (const auto& row : server->GetLeaderboard("SkyStoryDaily", 100).Wait().value)
      all.push_back(row.profile.avatarUrl + " " + std::to_string(row.value));
    return all;
  }

  const engine::Path usualFolder = engine::Files::DataFolder();
  const TemporaryFolder folder;
  TestSdk* sdk;
  CountingBackend* server;
  Ref<BackendManager> manager;
  int ready = 0;
};

}  // namespace

TEST_F(BackendTest, TheGameBeginsWithoutTheServerAndKeepsTryingToReachIt) {
  Logged log;
  server->isReachable = false;
  LogIn("secret profile");
  EXPECT_EQ(ready, 1);
  EXPECT_FALSE(Ask().Success);
  Run(95);
  EXPECT_EQ(server->logins, 4);
  server->isReachable = true;
  Run(30);
  EXPECT_FALSE(manager->PlayerId().empty());
  EXPECT_TRUE(Ask().Success);
  Run(90);
  EXPECT_EQ(server->logins, 5);
  EXPECT_EQ(ready, 1);
  for (const std::string& line : log.Lines()) EXPECT_EQ(line.find("secret"), std::string::npos) << line;
}

TEST_F(BackendTest, ScoresOutliveFailureAndRestartAndStayWithTheirPlayer) {
  Logged log;
  LogIn("ann");
  UpdatePlayerValueInLeaderboard("SkyStory", 100);
  Run(0.1f);
  EXPECT_THAT(Scores(), ElementsAre("id of ann 100"));

  server->isReachable = false;
  for (int score : {300, 500, 400}) UpdatePlayerValueInLeaderboard("SkyStory", score);
  LogIn("bea");
  UpdatePlayerValueInLeaderboard("SkyStory", 900);  // nobody's: she isn't logged in yet

  Start();
  LogIn("bea");
  EXPECT_EQ(ready, 3);
  Run(60);
  EXPECT_THAT(Scores(), ElementsAre("id of ann 100"));
  UpdatePlayerValueInLeaderboard("SkyStory", 200);
  Run(0.1f);
  EXPECT_THAT(Scores(), ElementsAre("id of bea 200", "id of ann 100"));
  LogIn("ann");
  Run(60);
  EXPECT_THAT(Scores(), ElementsAre("id of ann 500", "id of bea 200"));

  const engine::Path file = folder.path / "backend.json";
  std::filesystem::remove(file);
  std::filesystem::create_directories(file / "which can't be written");
  UpdatePlayerValueInLeaderboard("SkyStory", 600);
  Run(0.1f);
  std::filesystem::remove_all(file);
  Start();
  LogIn("ann");
  Run(60);
  EXPECT_THAT(Scores(), ElementsAre("id of ann 600"));
}

TEST_F(BackendTest, AnImmediateRequestSeesTheNewScoreAndTheOldOne) {
  LogIn("ann");
  for (int score : {100, 500}) {
    UpdatePlayerValueInLeaderboard("SkyStory", score);
    LeaderboardResult result = Ask(score);
    ASSERT_TRUE(result.Success);
    EXPECT_EQ(result.AllTime.PlayerEntry()->Value, score);
    EXPECT_EQ(result.AllTime.PreviousLeaderboardEntry ? result.AllTime.PreviousLeaderboardEntry->Value : 0,
              score == 100 ? 0 : 100);
  }
  server->isReachable = false;
  UpdatePlayerValueInLeaderboard("SkyStory", 900);
  int pages = server->pages;
  EXPECT_FALSE(Ask(900).Success);
  EXPECT_LE(server->pages, pages + 1) << "it is not asked again and again";
}

TEST_F(BackendTest, ALateAnswerDoesNotLogInThePreviousPlayer) {
  manager->Authenticate("ann");
  LogIn("bea");
  std::string bea = manager->PlayerId();
  LogIn("ann");
  EXPECT_NE(manager->PlayerId(), bea);
  LogIn("bea");
  EXPECT_EQ(manager->PlayerId(), bea);
}

// The leaderboard remembers a player who has started over. Its card once led to that of another stage.
TEST_F(BackendTest, TheMenuLeadsOnlyToLeaderboardsOfFinishedStages) {
  SaveGame::Clear();
  LogIn("ann");
  UpdatePlayerValueInLeaderboard("WaterStory", 800);
  const auto& menu = VexaUI::UIScreenRoot::Only<engine::Element>("menuBoards")->object();
  for (bool isFinished : {false, true}) {
    if (isFinished)
      SaveGame::UpdateStageData(SaveGame::StageNames::S1_3, SaveGame::StageData::States::Completed, 0, 0, 0);
    menu.GetBelow<VexaUI::UIMenuPage>()->Init();
    Run(1);
    const engine::Object& card = *menu.At("page/content/view/cards/three");
    EXPECT_TRUE(card.IsActive());
    EXPECT_EQ(card.Require<engine::Button>().interactable, isFinished);
  }
}

TEST_F(BackendTest, LeaderboardsShowThePlayerAndTheBest) {
  for (int i = 0; i < 105; ++i) {
    server->LoginWithCustomId(std::to_string(i));
    for (const char* name : {"SkyStory", "SkyStoryWeekly"}) server->UpdatePlayerStatistics({{name, 1000 - i}});
  }
  LogIn("ann");
  UpdatePlayerValueInLeaderboard("SkyStory", 800);  // after all others
  Run(0.1f);
  LeaderboardResult result = Ask();
  ASSERT_TRUE(result.Success);
  ASSERT_EQ(result.AllTime.Entries.size(), 105u);
  EXPECT_EQ(result.AllTime.Entries[4].Position, 5);
  EXPECT_EQ(result.AllTime.Entries[5].Position, 7);
  EXPECT_EQ(result.AllTime.PlayerEntryIndex, 104);
  EXPECT_EQ(result.AllTime.Entries[104].PlayerId, "id of ann");
  EXPECT_FALSE(result.AllTime.Entries[104].Emoji.empty());
  EXPECT_EQ(result.Daily.Entries.size(), 1u);

  auto& page = *VexaUI::UIScreenRoot::Only<VexaUI::UILeaderboardsPage>("leaderboard");
  page.Init(CleanLevelLoader::StageNames::S1_6, true);
  Run(0.1f);
  auto& list = *page.object().GetBelow<engine::ScrollList>();
  list.object().Require<engine::ScrollView>().SetOffset(0);
  Run(0.1f);
  auto look = [&](int row) { return list.RowAt(row)->Require<engine::Image>().Id(); };
  EXPECT_EQ(look(4), look(7)) << "two looks take turns, also across the gap in row 5";
  EXPECT_NE(look(6), look(7));

  list.RowAt(4)->Require<engine::Button>().OnDown({});
  Run(0.6f);
  const auto* wholeName = page.object().GetBelow<VexaUI::UITooltip>();
  ASSERT_TRUE(wholeName);
  for (bool isOpen : {false, true}) page.object().SetActive(isOpen), Run(0.2f);
  EXPECT_FALSE(wholeName->object().IsActive()) << "no finger holds the row on the next visit";

  int pages = server->pages;
  Run(30);
  Ask();
  EXPECT_EQ(server->pages, pages) << "remembered";
  Run(31);
  Ask();
  EXPECT_EQ(server->pages, pages + 3);
  Logged log;
  EXPECT_FALSE(Ask(2000).Success) << "the server never hears of that score";
  EXPECT_EQ(server->pages, pages + 3 + 17);
}

TEST_F(BackendTest, NamesOfPlayersAreAskedForOnceAndFiftyAtATime) {
  std::vector<std::string> ids{"", "x"};
  for (int i = 0; i < 118; ++i) ids.push_back("player" + std::to_string(i));
  auto name = [](const std::string& id) {
    std::string handle;
    bool isKnown = DravonPlayerIdentities::TryGetPlayerIdentity(id, handle);
    return handle + (isKnown ? "" : "?");
  };
  {
    Logged log;
    DravonPlayerIdentities::AddPlayerIdEntries({"broken"});  // which keeps nobody else waiting
  }
  DravonPlayerIdentities::AddPlayerIdEntries(ids);
  DravonPlayerIdentities::AddPlayerIdEntries(ids);
  EXPECT_EQ(name("player7"), "...");
  Run(0.2f);
  EXPECT_THAT(sdk->asked, ElementsAre(50, 50, 19));
  EXPECT_EQ(name("player117"), "name of player117");
  EXPECT_EQ(name("x"), "Vexa");
  EXPECT_EQ(name("nobody"), "Vexa?");

  sdk->player = Dravon::PlayerIdentity{"player7", "new name"};
  DravonPlayerIdentities::HandleDravonUIHidden();
  EXPECT_EQ(name("player7"), "new name");
}

TEST(StatisticsUtils, AValueMovesToAnotherKey) {
  std::map<std::string, int> values{{"ann", 1}, {"ben", 2}};
  GameServices::Utils::UpdateKey(values, std::string("ann"), std::string("ben"));
  GameServices::Utils::UpdateKey(values, std::string("nobody"), std::string("ben"));
  EXPECT_EQ(values, (std::map<std::string, int>{{"ben", 1}}));
}
