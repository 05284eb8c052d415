#include "services/SaveGame.h"

#include <gmock/gmock.h>

#include "challenges/ChallengeRules.h"
#include "engine/time/Time.h"
#include "hub/StageInfos.h"
#include "services/SaveGameManager.h"
#include "support/Logged.h"

namespace {

using enum RedcoinCollectedSlateIds;
using GameServices::SaveGameManager::CurrentSave, GameServices::SaveGameManager::LoadGameData;
using LevelGeneration::DifficultyRanks;
using SaveGame::StageNames;
using testing::ElementsAre;

struct SaveGameTest : testing::Test {
  SaveGameTest() { GameServices::SaveGameManager::NewGame(); }
  ~SaveGameTest() override { GameServices::SaveGameManager::NewGame(); }
};

const std::string newSave =
    R"({"Achievements":{},"Data":{"stageDatas":[],"stageCollectedSlateIdDatas":[],"levelPortalDatas":[],)"
    R"("lastLevelPortalTriggeredName":"","lastStoryStageEnteredName":19,"lastStoryStageEnteredConsecutiveCount":0,)"
    R"("everPressedStageExitButton":false,"clickedSlateButtonAtCollectedSlateCount":-1,"challengeFloorDatas":[],)"
    R"("levelGenerationData":{"difficultyRank":1,"progressionRank":0,"activeBiomeStageName":2,)"
    R"("unlockingBiomeAccumulatedPearlScore":0,"biomesData":{}},"hasSeenShrinePowering":false,"alternateEnding":0,)"
    R"("extraPearlsAccumulated":0},"GameSettings":{"InvertControls":true,"MoveSpeed":2.0,"IsVibrationsEnabled":true,)"
    R"("Language":"","MusicVolume":1.0,"SfxVolume":1.0,"HasSeenEoRStoryPearlsTutorial":false,)"
    R"("HasSeenEoRStoryTimeTutorial":false,"HasSeenEoRStoryDeathsTutorial":false,)"
    R"("HasSeenEoREndlessPearlsTutorial":false,"HasSeenEoREndlessTimeTutorial":false,)"
    R"("HasSeenEoREndlessFloorsTutorial":false,"HasSeenTrophyTutorial":false,)"
    R"("HasSeenHubElevatorToEndlessFloorPoweringUp":false,"HasSeenPearlPileTutorial":false,)"
    R"("HasSeenEmChallengeRoomTutorial":false,"HasSeenFloatyBootsTutorial":false,)"
    R"("HasSeenAntigravityBootsTutorial":false,"HasSeenEMChallengeRoomEntranceBonusRoom13Completing":false,)"
    R"("HasSeenEMChallengeRoomEntranceDragonfly14Completing":false,"HasSeenStorySlateSwipeTutorial":false,)"
    R"("HasSeenStorySlateZoomTutorial":false,"HasSeenIntroAnimAtLeastOnce":false,"LastAchievementUnlockedId":"",)"
    R"("HasSeenReturnToTheMoonKingdom":false,"HasSeenForgeYourOwnPath":false},"LastUpdated":"0001-01-01T00:00:00"})";

std::string Replaced(std::string text, std::initializer_list<std::pair<std::string, std::string>> changes) {
  for (auto& [from, to] : changes) text.replace(text.find(from), from.size(), to);
  return text;
}

}  // namespace

TEST_F(SaveGameTest, StoredSavesStayAsTheyAre) {
  EXPECT_EQ(CurrentSave().ToText(), newSave);
  const std::string played = Replaced(
      newSave,
      {{R"("Achievements":{})", R"("Achievements":{"Endless_Explorer":12})"},
       {R"("stageDatas":[])",
        R"("stageDatas":[{"stageName":3,"state":1,"bestPearls":4100,"bestTime":81.25,"bestDeaths":2}])"},
       {R"("stageCollectedSlateIdDatas":[])",
        R"("stageCollectedSlateIdDatas":[{"stageName":3,"collectedSlateIds":[4,2],"depositedSlateIds":[2]}])"},
       {R"("levelPortalDatas":[])", R"("levelPortalDatas":[{"levelPortalName":"levelPortal_s1_1","state":1}])"},
       {R"("challengeFloorDatas":[])",
        R"("challengeFloorDatas":[{"stageName":2,"unlockedChallengeTier":4,"completedChallengeInChallengeTierCount":3}])"},
       {R"("biomesData":{})",
        R"("biomesData":{"S1_4":{"BestPearls":900,"BestFloors":7,"BestTime":45.4,"TotalPlayTime":5400.0}})"},
       {R"("LastUpdated":"0001-01-01T00:00:00")", R"("LastUpdated":"2024-05-01T09:30:12.345Z")"}});
  LoadGameData(played);
  EXPECT_EQ(CurrentSave().ToText(), played);

  SaveGame::UpdateLevelGenerationDataPlayerDifficultyRankOverride(DifficultyRanks::Rank2);
  EXPECT_EQ(SaveGame::GetLevelGenerationData().DifficultyRank(), DifficultyRanks::Rank2);
  EXPECT_EQ(CurrentSave().ToText(), played) << "an override lasts for the run only";
}

TEST_F(SaveGameTest, AnInvalidSaveGivesANewGameAndAMessage) {
  SaveGame::UpdateLevelPortalData("levelPortal_s1_1", SaveGame::LevelPortalData::States::NotShownCompletingSequence);
  Logged log;
  LoadGameData(newSave.substr(0, newSave.size() - 1));
  EXPECT_THAT(log.Lines(), ElementsAre("Save data is invalid, creating new save.", testing::HasSubstr("put aside")));
  EXPECT_EQ(CurrentSave().ToText(), newSave);
}

TEST_F(SaveGameTest, MissingAndUnknownMembersLeaveTheRestAsItIs) {
  LoadGameData(
      R"({"Data":{"stageDatas":[{"stageName":1,"bestPearls":350,"stars":3}],"newMode":{"a":[1]}},"Version":9})");
  EXPECT_TRUE(GameServices::GameSettings::Instance().InvertControls);
  EXPECT_EQ(SaveGame::LastStoryStageEnteredName(), StageNames::None);
  EXPECT_EQ(SaveGame::GetStageData(StageNames::S1_1)->bestPearls, 350);
  EXPECT_FALSE(SaveGame::IsStageStateCompleted(StageNames::S1_1));
}

TEST_F(SaveGameTest, KeepsTheBestOfEachValue) {
  using enum SaveGame::StageData::States;
  SaveGame::UpdateStageData(StageNames::S1_2, Completed, 500, 90, 4);
  auto before = SaveGame::GetStageData(StageNames::S1_2);
  SaveGame::UpdateStageData(StageNames::S1_2, Completed, 400, 80.5f, 6);
  auto best = SaveGame::GetStageData(StageNames::S1_2);
  EXPECT_EQ(std::tuple(best->bestPearls, best->bestTime, best->bestDeaths), std::tuple(500, 80.5f, 4));
  EXPECT_EQ(before->bestTime, 90) << "a record read earlier stays as it was";

  SaveGame::GetLevelGenerationData().UpdateBiomeData(100, 3, 60, 200, StageNames::S1_2);
  SaveGame::GetLevelGenerationData().UpdateBiomeData(50, 5, 70, 100, StageNames::S1_2);
  auto biome = SaveGame::GetLevelGenerationData().GetActiveBiomeData();
  EXPECT_EQ(std::tuple(biome->BestPearls, biome->BestFloors, biome->BestTime, biome->TotalPlayTime),
            std::tuple(100, 5, 60.0f, 300.0f));
}

TEST_F(SaveGameTest, SlatesAreCollectedOnceAndDepositedOnce) {
  Logged log;
  SaveGame::UpdateStageCollectedSlateIdData(StageNames::S1_3, std::array{Stage1_3_B, Stage1_3_B});
  SaveGame::UpdateStageCollectedSlateIdData(StageNames::S1_3, std::array{Stage1_3_A, RedcoinCollectedSlateIds::None});
  SaveGame::UpdateStageCollectedSlateIdData(StageNames::S1_1, std::array{Stage1_1});
  EXPECT_THAT(log.Lines(), ElementsAre("found repeated slate id",
                                       "slate id: Stage1_3_B was already present in array of collected slates",
                                       "slate id: None should never attempt to merge a none redcoin value"));
  EXPECT_THAT(SaveGame::GetUndepositedSlateIds(), ElementsAre(Stage1_3_B, Stage1_3_A, Stage1_1));
  EXPECT_TRUE(SaveGame::DepositAllUndepositedSlates());
  EXPECT_FALSE(SaveGame::DepositAllUndepositedSlates());
  EXPECT_EQ(SaveGame::GetDepositedSlateIds(), SaveGame::GetCollectedSlateIds());
}

TEST_F(SaveGameTest, ANewBiomeBeginsAtItsFirstRank) {
  SaveGame::UpdateLevelGenerationDataPlayerDifficultyRankOverride(DifficultyRanks::Rank2);
  SaveGame::UpdateLevelGenerationDataActiveBiome(StageNames::S1_3);
  const SaveGame::LevelGenerationData& data = SaveGame::GetLevelGenerationData();
  EXPECT_EQ(data.difficultyRank, DifficultyRanks::Rank2) << "the run's override has become her rank";
  EXPECT_FALSE(data.difficultyRankOverride);
  SaveGame::UpdateLevelGenerationDataUnlockingBiomeAccumulatedPearlScore(3000);
  SaveGame::UpdateLevelGenerationDataToJustUnlockedBiome(StageNames::S1_6);
  EXPECT_EQ(data.difficultyRank, DifficultyRanks::Rank0);
  EXPECT_TRUE(SaveGame::ActivatePowerBlock());
}

TEST_F(SaveGameTest, DecidesOnChallengesMedalsAndRanks) {
  using StageNames::S1_1, StageNames::S1_2, StageNames::S1_3, StageNames::S1_4, StageNames::S1_5, StageNames::S1_6;
  using enum ChallengeFloorChallenges::Tiers;
  using enum LevelGeneration::ProgressionRanks;
  struct Case {
    // The save: challenges won in a biome, pearls collected there, best results in a stage of the story
    StageNames biome;
    ChallengeFloorChallenges::Tiers tier;
    int won;
    LevelGeneration::ProgressionRanks rank;
    int pearls;
    SaveGame::StageData best;
    // The results: the next challenge or what that is drawn from, medals for pearls, deaths and time, the new rank
    std::string challenge, medals;
    LevelGeneration::ProgressionRanks newRank;
  };
  const Case cases[] = {
      {S1_2, Tier0, 0, Biome0Spikes00, 1332, {S1_1, {}, 300, 140, 0}, "in time", "1 0 0", Biome0Spikes00},
      {S1_2,
       Tier1,
       1,
       Biome0Spikes00,
       1333,
       {S1_1, {}, 299, 45, 0},
       "Ignore, PickupPearls + None",
       "0 0 3",
       Biome0Spikes33},
      {S1_2,
       Tier1,
       2,
       Biome0Spikes00,
       4000,
       {S1_2, {}, 1000, 100.9f, 3},
       "PickupPearls + PearlMagnet",
       "3 3 3",
       Biome1Water00},
      {S1_3,
       Tier3,
       3,
       Biome1Water33,
       6666,
       {S1_3, {}, 3999, 261, 6},
       "Ignore, PickupPearls, AvoidPearls, PickupSkulls + PearlMagnet, SpikeBlocks, BouncyBubbles",
       "1 2 1",
       Biome1Water66},
      {S1_4,
       Tier2,
       0,
       Biome2Insects66,
       12499,
       {S1_4, {}, 900, 301, 25},
       "Ignore, PickupPearls, AvoidPearls, PickupSkulls + SpikeBlocks, BouncyBubbles, BouncyBoots",
       "1 0 0",
       Biome2Insects66},
      {S1_5,
       Tier0,
       0,
       Biome3Lava33,
       15000,
       {S1_5, {}, 1999, 330, 12},
       "Ignore, PickupPearls + PearlMagnet, SpikeBlocks, BouncyBubbles, BouncyBoots",
       "2 1 3",
       Biome4Sky00},
      {S1_6, Tier0, 0, Biome4Sky66, 20000, {S1_6, {}, 0, 571, 13}, "PickupPearls + FloatyBoots", "0 0 0", End}};

  for (const Case& one : cases) {
    SCOPED_TRACE(one.challenge);
    GameServices::SaveGameManager::NewGame();
    SaveGame::UpdateChallengeFloorData(one.biome, one.tier, one.won);
    SaveGame::UpdateLevelGenerationDataActiveBiome(one.biome);
    SaveGame::UpdateStageData(one.best.stageName, {}, one.best.bestPearls, one.best.bestTime, one.best.bestDeaths);

    auto text = [](auto behaviours, auto modifiers) {
      return engine::NameOf(behaviours) + " + " + engine::NameOf(modifiers);
    };
    std::string challenge;
    if (auto fixed = ChallengeFloorChallenges::NeedFixedChallengeCombo())
      challenge = fixed->timeChallenge ? "in time" : text(fixed->playerPearlBehaviour, fixed->modifiers);
    else
      challenge = text(FindUnlockedPlayerPearlBehavioursForTier(one.tier, one.won, one.biome),
                       FindUnlockedModifiersForTier(one.tier, one.won, one.biome));
    EXPECT_EQ(challenge, one.challenge);

    auto best = SaveGame::GetStageData(one.best.stageName);
    const StageInfos::StageInfo& stage = *StageInfos::GetStageInfo(best->stageName);
    EXPECT_EQ(std::to_string(stage.GetUnlockedPearlMedalIndex(best->bestPearls)) + ' ' +
                  std::to_string(stage.GetUnlockedDeathMedalIndex(best->bestDeaths)) + ' ' +
                  std::to_string(stage.GetUnlockedTimeMedalIndex(static_cast<int>(best->bestTime))),
              one.medals);

    int target = LevelGeneration::GetBiomePearlScoreToCompleteBiome(LevelGeneration::BiomeStageName(one.rank));
    EXPECT_EQ(LevelGeneration::FindNewProgressionRank(one.rank, one.pearls, target), one.newRank);
  }
}
