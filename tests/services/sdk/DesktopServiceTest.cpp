#include "services/sdk/DesktopService.h"

#include <gmock/gmock.h>

#include "engine/scene/Enum.h"
#include "services/DravonManager.h"
#include "services/SaveGame.h"
#include "services/sdk/SdkApi.h"
#include "services/sdk/SdkProvider.h"
#include "support/Logged.h"
#include "support/SteppedByHand.h"
#include "support/TemporaryFolder.h"

using namespace DravonCloudSave;
using Status = CloudSaveStatus;
using engine::Bytes;
namespace Files = engine::Files;

namespace {

/// The desktop's service, used through everything that lies between it and the game.
struct DesktopServiceTest : testing::Test {
  DesktopServiceTest() {
    Files::SetDataFolder(folder.path);
    Dravon::SdkProvider::SetSdk(nullptr);
    EXPECT_TRUE(Dravon::DravonPlayerIdentity::GetCurrentPlayer()) << "somebody has signed in";
  }
  ~DesktopServiceTest() override {
    Dravon::SdkProvider::SetSdk(nullptr);
    Files::SetDataFolder(before);
  }

  static std::string Shown(const std::optional<Bytes>& data) {
    return data ? "\"" + std::string(data->begin(), data->end()) + "\"" : "nothing";
  }
  template <class Answer>
  static std::string Shown(const Answer& answer) {
    std::string text = engine::NameOf(answer.status);
    if constexpr (requires { answer.slotInfo; }) text += ", " + Shown(answer.slotInfo->data);
    if constexpr (requires { answer.conflictResolution; })
      if (auto& conflict = answer.conflictResolution)
        text += ", " + Shown(conflict->local.data) + " or " + Shown(conflict->remote.data);
    return text;
  }
  static std::string SaveText(const std::string& slot, std::string_view text) {
    return Shown(SaveSlot(slot, {Bytes(text.begin(), text.end())}).Wait());
  }
  static std::string ReadText(const std::string& slot) { return Shown(ReadSlot(slot).Wait()); }

  engine::Path before = Files::DataFolder();
  TemporaryFolder folder;
  engine::Path cloud = folder.path / "cloud/player";
  Logged log;
};

}  // namespace

TEST_F(DesktopServiceTest, KeepsWhatIsSaved) {
  EXPECT_THAT(GetSlotIds().Wait().slotIds, testing::Optional(testing::IsEmpty()));
  EXPECT_EQ(ReadText("1"), "Ok, nothing");
  EXPECT_EQ(SaveText("highscores", ""), "Ok");
  SaveText("1", "old");  // nobody waits: the next question comes after it all the same
  EXPECT_EQ(SaveText("1", "new"), "Ok");
  Dravon::SdkProvider::SetSdk(nullptr);
  EXPECT_EQ(ReadText("1"), "Ok, \"new\"") << "also after a new start";
  EXPECT_EQ(ReadText("highscores"), "Ok, \"\"") << "which is not nothing";
  EXPECT_THAT(*GetSlotIds().Wait().slotIds, testing::ElementsAre("1", "highscores"));

  DesktopService::SignIn("somebody else");
  EXPECT_EQ(ReadText("1"), "Ok, nothing");
  DesktopService::SignIn("");
  EXPECT_EQ(ReadText("1"), "ErrorUserProfileNotSelected, nothing");
  DesktopService::SignIn("player");
  EXPECT_EQ(Shown(DeleteSlot("1").Wait()), "Ok");
  EXPECT_EQ(ReadText("1"), "Ok, nothing");
  EXPECT_THAT(log.Lines(), testing::Each(testing::Not(testing::HasSubstr("secret-"))));
}

TEST_F(DesktopServiceTest, LetsThePlayerChooseBetweenTwoDevices) {
  for (auto [resolution, kept] : {std::pair(CloudSaveResolution::KeepLocal, "Ok, \"here\""),
                                  {CloudSaveResolution::KeepRemote, "Ok, \"there\""}}) {
    SaveText("1", "before");
    Files::Write(cloud / "1.remote", "there");
    EXPECT_EQ(SaveText("1", "here"), "SlotConflict, \"here\" or \"there\"");
    EXPECT_EQ(ReadText("1"), "SlotConflict, \"here\", \"here\" or \"there\"");
    EXPECT_EQ(ResolveConflict("1", resolution).Wait().status, Status::Ok);
    EXPECT_EQ(ReadText("1"), kept);
  }
}

TEST_F(DesktopServiceTest, ReportsWhatGoesWrong) {
  for (const char* slot : {"", "../1", "a/b", "."}) EXPECT_EQ(SaveText(slot, "x"), "ErrorUnknownSlotId") << slot;
  SaveText("1", "kept");
  Files::Write(cloud / "error", "1003");
  EXPECT_EQ(SaveText("1", "lost"), "ErrorNetwork");
  Files::Write(cloud / "error", "4711");
  EXPECT_EQ(ReadText("1"), "4711, nothing") << "a code that the game doesn't know";
  std::filesystem::remove(cloud / "error");
  EXPECT_EQ(ReadText("1"), "Ok, \"kept\"");
  std::filesystem::create_directories(cloud / "2.save/full");
  EXPECT_EQ(ReadText("2"), "ErrorIO, nothing") << "which must not pass for a new player";
  EXPECT_EQ(SaveText("2", "x"), "ErrorIO");
}

TEST_F(DesktopServiceTest, HasLeaderboardsAndStatistics) {
  using namespace Dravon;
  auto names = [](const LeaderboardEntriesResult& result) {
    std::vector<int> positions;
    for (auto& entry : result.page->leaderboardEntries) positions.push_back(entry.position);
    return positions;
  };
  LeaderboardEntriesResult page = Leaderboards::GetTopEntries("board", 3).Wait();
  EXPECT_THAT(names(page), testing::ElementsAre(0, 1, 2));
  EXPECT_FALSE(page.page->hasMoreBeforeStart);
  page = Leaderboards::GetMoreEntries("board", 4, page.page->endCursor, FetchDirection::After).Wait();
  EXPECT_THAT(names(page), testing::ElementsAre(3, 4, 5, 6));
  page = Leaderboards::GetMoreEntries("board", 2, page.page->startCursor, FetchDirection::Before).Wait();
  EXPECT_THAT(names(page), testing::ElementsAre(1, 2));
  EXPECT_EQ(Leaderboards::GetMoreEntries("board", 2, "?", FetchDirection::After).Wait().status,
            LeaderboardStatus::ErrorValidation);

  int own = Leaderboards::GetCurrentPlayerEntry("board").Wait().entry->position;
  EXPECT_THAT(names(Leaderboards::GetEntriesAroundCurrentPlayer("board", 5).Wait()), testing::Contains(own));

  EXPECT_EQ(Stats::GetAggregatedStat("jumps").Wait().status, Stats::StatsStatus::ErrorStatValueNotFound);
  Stats::SubmitStat({"jumps", 3});
  EXPECT_EQ(Stats::SubmitStatNow({"jumps", 4}).Wait().aggregatedStat->value, 7);
}

TEST_F(DesktopServiceTest, RestoresThePlayersProgress) {
  struct Program : SteppedByHand {
    Program() {
      Dravon::SdkProvider::SetSdk(nullptr);
      DravonManager::Begin("1-1");
    }
  };
  {
    Program program;
    SaveGame::AddExtraPearlsAccumulated(5);
    SaveGame::Save();
  }
  Program program;
  EXPECT_EQ(SaveGame::ExtraPearlsAccumulated(), 5);
}
