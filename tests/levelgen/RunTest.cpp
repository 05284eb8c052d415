#include <gtest/gtest.h>

#include "EndlessRun.h"
#include "engine/sprites/TextMesh.h"
#include "heroine/Controls.h"
#include "heroine/MainCharacterMove.h"
#include "levelgen/FloorNumber.h"
#include "services/SaveGame.h"
#include "services/SaveGameManager.h"
#include "support/Logged.h"
#include "support/TemporaryContent.h"
#include "ui/pages/UIScreenRoot.h"
#include "ui/results/UIEndOfRun.h"

using enum LevelGeneration::ProgressionRanks;
using enum LevelGeneration::DifficultyRanks;

namespace {

/// Takes her through the first room of the current floor.
void PassSign(EndlessRun& run) {
  const engine::TileMap& map = *run.Generator().DestTilemaps()[0];
  const auto& room = *run.Generator().Chunks().front();
  run.DropHeroine(room.StartSocketWorldPosition(map));
  MainCharacterMove& heroine = *MainCharacterMove::Instance();
  int before = FloorNumber::TriggeredCount();
  run.RunUntil(10, [&] {
    heroine.Controls().StopWalkForTime();
    heroine.Controls().WalkForTime(room.EndMovingRight() ? 4 : -4, 1);
    return FloorNumber::TriggeredCount() > before;
  });
  heroine.Controls().StopWalkForTime();
}

int CountChests() {
  int count = 0;
  for (auto* pickup : engine::Scenes::All<BasePickup>())
    if (pickup->object().name.starts_with("treasureChestBigPhysics")) ++count;
  return count;
}

}  // namespace

TEST(Run, CountsFloorsByTheSignsThatShePasses) {
  EndlessRun run(7);
  run.WakeUp();
  for (int floor = 1; floor <= 6; ++floor) {
    SCOPED_TRACE(floor);
    if (floor > 1) run.NextFloor();
    auto* sign = run.Generator().Chunks().front()->GetComponentsInChildren<FloorNumber>().at(0);
    auto* number = sign->object().Child("textMeshWide")->Get<engine::TextMesh>();
    EXPECT_FALSE(number->IsEnabled());
    PassSign(run);
    ASSERT_EQ(FloorNumber::TriggeredCount(), floor);
    run.Run(0.7f);
    EXPECT_EQ(CountChests(), floor == 6) << "the sixth pays";
    run.Run(1.2f);
    EXPECT_TRUE(number->IsEnabled());
    EXPECT_EQ(number->text, std::to_string(floor));
  }
}

// Boots carry her up out of it, again and again.
TEST(Run, GivesNothingTwiceAboveAFloor) {
  EndlessRun run(7);
  run.WakeUp();
  Vector2 opening = run.Generator().CurrentFloor().firstChunkStartSocket;
  Vector2 below = run.Generator().Chunks()[3]->StartSocketWorldPosition(*run.Generator().DestTilemaps()[0]);
  auto isAbove = [&](const BasePickup* pickup) { return pickup->object().Position().y > opening.y; };
  for (int flight = 0; flight < 3; ++flight) {
    run.DropHeroine(below);
    run.Run(1.5f);
    for (float height = 0; height < 6; height += 0.2f) {
      run.DropHeroine(opening + Vector2(0, height));
      run.Run(0.05f);
      ASSERT_EQ(std::ranges::count_if(engine::Scenes::All<BasePickup>(), isAbove), 0) << flight << ", " << height;
    }
  }
}

TEST(Run, ReachesTheNextBiomeByItsPearls) {
  EndlessRun run(7);
  const SaveGame::LevelGenerationData& player = SaveGame::GetLevelGenerationData();
  struct Case {
    int pearls;
    LevelGeneration::ProgressionRanks rank;
    int accumulated;
  };
  for (const Case& each : {Case{1332, Biome0Spikes00, 1332}, {1, Biome0Spikes33, 1333}, {1333, Biome0Spikes66, 2666}}) {
    run.Generator().OnEndRun(each.pearls);
    EXPECT_EQ(player.progressionRank, each.rank);
    EXPECT_EQ(player.unlockingBiomeAccumulatedPearlScore, each.accumulated);
  }
  run.Generator().OnEndRun(1334);
  EXPECT_EQ(player.progressionRank, Biome1Water00);
  int extra = SaveGame::ExtraPearlsAccumulated();
  run.Generator().OnEndRun(5);
  EXPECT_EQ(SaveGame::ExtraPearlsAccumulated(), extra + 5) << "the biome is complete: they go to the treasure";
}

TEST(Run, OpensThePortalOfTheNextBiome) {
  EndlessRun run(7);
  const SaveGame::LevelGenerationData& player = SaveGame::GetLevelGenerationData();
  run.Generator().OnEndRun(4000);
  EXPECT_EQ(GameServices::SaveGameManager::CurrentSave().Achievements["Endless_Lvl1_NailedIt"], 1) << "gold for pearls";
  run.Generator().OnEndOfRunScreenExit(VexaUI::UIEndOfRunExitType::GoToNewTemple);
  run.Generator().Generate();
  EXPECT_EQ(player.activeBiomeStageName, LevelGeneration::StageNames::S1_3);
  EXPECT_TRUE(SaveGame::GetLevelPortalDataStateAlreadyShownCompletingSequence("levelPortalDungeon_s1_2"));
  EXPECT_EQ(SaveGame::LastLevelPortalTriggeredName(), "levelPortalDungeon_s1_3") << "it waits for her in the hub";
}

TEST(Run, IsKeptWhenSheLeavesItByAPortal) {
  using enum LevelGeneration::StageNames;
  EndlessRun run(7, {"-biome=S1_3"});
  const SaveGame::LevelGenerationData& player = SaveGame::GetLevelGenerationData();
  CurrentGameData::SetPearls(120);
  run.Generator().LeaveForBiome(S1_2);
  EXPECT_EQ(player.unlockingBiomeAccumulatedPearlScore, 120);
  EXPECT_EQ(player.activeBiomeStageName, S1_2);
  EXPECT_EQ(CleanLevelLoader::NextStageToLoad(), S1_7);
  EXPECT_FALSE(VexaUI::UIScreenRoot::Only<VexaUI::UIEndOfRun>("endOfRun")->IsOpen());
}

TEST(Run, TakesPlaceInABiomeThatHasFloors) {
  constexpr std::string_view path = "_prefabs/_levelGenerators/level1-6";
  TemporaryContent content;
  std::string scene = *engine::Files::ReadText(*engine::Files::FindContent("scenes/1-7.json"));
  content.Write("scenes/unfinished.json", scene.replace(scene.find(path), path.size(), ""));
  SaveGame::Clear();
  SaveGame::UpdateLevelGenerationDataActiveBiome(LevelGeneration::StageNames::S1_6);
  Logged missing;
  TestScene run("unfinished");
  EXPECT_EQ(SaveGame::GetLevelGenerationData().activeBiomeStageName, LevelGeneration::StageNames::S1_2);
}

TEST(Run, SurvivesSlipsInItsGenerator) {
  TemporaryContent content;
  auto copy = [&](const std::string& file, const std::string& to, std::string_view what, std::string_view by) {
    std::string text = *engine::Files::ReadText(*engine::Files::FindContent(file));
    content.Write(to, text.replace(text.find(what), what.size(), by));
  };
  const std::string generators = "resources/_prefabs/_levelGenerators/";
  SaveGame::Clear();
  for (auto [name, what, slip, complaint] :
       {std::array{"noPieces", "_chunks/1-2\"", "_chunks/1_2\"", "no chunk of the type StraightLong"},
        {"noSocket", "startSocketTileId", "startSocket", "Please provide sprite ids"}}) {
    copy(generators + "level1-2.json", generators + name + ".json", what, slip);
    copy("scenes/1-7.json", "scenes/" + std::string(name) + ".json", "level1-2", name);
    Logged log;
    TestScene run(name);
    run.Run(20);
    auto tells = [&](const std::string& line) { return line.find(complaint) != std::string::npos; };
    EXPECT_TRUE(std::ranges::any_of(log.Lines(), tells)) << name;
  }
}

TEST(Run, GetsEasierAfterRepeatedFailures) {
  EndlessRun run(7, {"-difficulty=1"});
  for (int i = 0; i < 5; ++i) {
    EXPECT_EQ(SaveGame::GetLevelGenerationData().DifficultyRank(), Rank1) << i;
    run.Generator().OnEndRun(0);
  }
  EXPECT_EQ(SaveGame::GetLevelGenerationData().DifficultyRank(), Rank0);
}

TEST(Run, AvoidsRulesThatCameUpLately) {
  using namespace ChallengeFloorChallenges;
  EndlessRun run(7);
  LevelGeneration::SectionStats stats = run.Generator().CurrentFloor().stats;
  stats.spawnerPickupPearlTotalValue = stats.avoidPearlTotalValue = 400;
  std::vector<ChallengeCombo> authored{{.playerPearlBehaviour = PlayerPearlBehaviours::PickupPearls},
                                       {.playerPearlBehaviour = PlayerPearlBehaviours::AvoidPearls}};
  LevelGeneration::ChallengeComboSelector selector;
  SeededRandom random(7);
  selector.OnSelect(PlayerPearlBehaviours::PickupPearls, Modifiers::SpikeBlocks);
  for (int i = 0; i < 10; ++i) {
    auto drawn = selector.Draw(authored, stats, random);
    ASSERT_TRUE(drawn);
    EXPECT_EQ(drawn->playerPearlBehaviour, PlayerPearlBehaviours::AvoidPearls);
  }
}

TEST(Run, HasEachKindOfChallengeInTurn) {
  EndlessRun run(7, {"-challenge=60"});
  std::set<ChallengeFloorChallenges::PlayerPearlBehaviours> met;
  for (int floor = 0; floor < 10; ++floor) {
    met.insert(run.Generator().CurrentFloor().challengeCombo.playerPearlBehaviour);
    run.NextFloor();
  }
  EXPECT_EQ(met.size(), 5u);
}
