// How `BaseLevelGenerator` settles a run: what it changes for the player, and where she goes from its results.
#include "audio/AudioManager.h"
#include "heroine/MainCharacterMove.h"
#include "hub/StageInfos.h"
#include "hub/portals/LevelPortal.h"
#include "kit/ExtensionMethods.h"
#include "kit/GameTime.h"
#include "levelgen/BaseLevelGenerator.h"
#include "levelgen/FloorNumber.h"
#include "levelgen/Progression.h"
#include "services/AchievementsManager.h"
#include "services/AnalyticsManager.h"
#include "services/LeaderboardScore.h"
#include "services/Leaderboards.h"
#include "services/SaveGame.h"
#include "stage/CleanLevelLoader.h"
#include "ui/play/UIGameHudStats.h"
#include "ui/results/UIEndOfRun.h"

using LevelGeneration::DifficultyRanks, LevelGeneration::ProgressionRanks, VexaUI::UIEndOfRunExitType;

bool BaseLevelGenerator::HasCompletedOneOrMoreTrackingTimeSections() {
  return CurrentGameData::GameData().completedTrackingTimeSectionsBaselineTimeDuration.bronze > 0;
}

bool BaseLevelGenerator::PlayingBiomeContributesTowardsUnlockingNextBiome() {
  const SaveGame::LevelGenerationData& player = SaveGame::GetLevelGenerationData();
  return LevelGeneration::PlayingBiomeContributesTowardsUnlockingNextBiome(player.activeBiomeStageName,
                                                                           player.progressionRank);
}

void BaseLevelGenerator::OnEndRun(int collectedPearlsInRun, bool showsResults) {
  constexpr float noTime = 9999;
  int floors = FloorNumber::TriggeredCount();
  AdaptDifficulty(floors);
  CurrentGameData::SetFloors(floors);
  UpdateMedalTimes();

  // The results compare the run with the records before it.
  const SaveGame::LevelGenerationData before = SaveGame::GetLevelGenerationData();
  const CurrentGameData::BaseGameData run = CurrentGameData::GameData();
  StageNames biome = before.activeBiomeStageName;
  float time = FloorNumber::CanGetTime() ? FloorNumber::GetTime() : 0;
  float passedTime = run.CalculatePassedTime(GameTime::time);
  std::string leaderboard = Achievements::LeaderboardUtils::DungeonLevelNameToLeaderboardId(biome);
  int score = LeaderboardScore::GetTotalEndlessLeaderboardScore(
      run.pearls, static_cast<int>(run.trackingTimeSectionsAccumulatedPlayTime), static_cast<int>(time), floors);
  Achievements::LeaderboardsSystem::UpdatePlayerValueInLeaderboard(leaderboard, score);
  hasUnlockedNextBiome = false;
  isRunOver = showsResults;
  if (showsResults)
    VexaUI::UIEndOfRun::OpenEndlessScreen(
        before,
        SaveGame::HasStageCollectedSlateIdData(biome) ? SaveGame::GetStageCollectedSlateIdData(biome) : std::nullopt,
        run, score, {this, &BaseLevelGenerator::OnEndOfRunScreenExit});

  bool hasTime = HasCompletedOneOrMoreTrackingTimeSections();  // a run that ends at once is not a fast one
  CurrentGameData::ResetCompletedTrackingTimeSectionsBaselineTimeDuration();
  SaveGame::GetLevelGenerationData().UpdateBiomeData(collectedPearlsInRun, floors, hasTime ? time : noTime, passedTime,
                                                     biome);
  if (showsResults) Achievements::AchievementsManager::DungeonGoldMedalsAchievements();
  AnalyticsManager::DungeonEnded(biome, passedTime, collectedPearlsInRun, floors);
  AddPearls(collectedPearlsInRun);
  SaveGame::Save();
  FloorNumber::Clear();
}

/// Two long runs make the floors harder for the player, five that end on the first one easier.
void BaseLevelGenerator::AdaptDifficulty(int floors) {
  constexpr int fewFloors = 2, manyFloors = 6;
  constexpr float failure = -0.2f, success = 0.2f, greatSuccess = 0.5f;
  successRate +=
      floors < fewFloors
          ? failure
          : std::lerp(success, greatSuccess,
                      Clamp01(static_cast<float>(floors - fewFloors) / static_cast<float>(manyFloors - fewFloors)));
  SaveGame::ClearLevelGenerationDataPlayerDifficultyRankOverride();
  const SaveGame::LevelGenerationData& player = SaveGame::GetLevelGenerationData();
  DifficultyRanks rank = player.DifficultyRank(), changed = rank;
  if (successRate <= -1 && rank != DifficultyRanks::Rank0) changed = LevelGeneration::DecreaseDifficultyRank(rank);
  if (successRate >= 1 && rank != DifficultyRanks::Rank2) changed = LevelGeneration::IncreaseDifficultyRank(rank);
  successRate = changed == rank ? std::clamp(successRate, -1.0f, 1.0f) : 0;
  if (changed != rank) SaveGame::UpdateLevelGenerationDataPlayerRanks(changed, player.progressionRank);
}

/// The times that earn medals depend on the floors that the run has led through.
void BaseLevelGenerator::UpdateMedalTimes() const {
  if (!HasCompletedOneOrMoreTrackingTimeSections()) return;
  auto sum = [this](int completed, int current) {
    constexpr int step = 5;
    float begun = floor.isTimed ? sectionProgress * static_cast<float>(current) : 0;
    return ExtraMaths::RoundTo(step, true, completed + static_cast<int>(begun));
  };
  const auto& completed = CurrentGameData::GameData().completedTrackingTimeSectionsBaselineTimeDuration;
  StageNames biome = SaveGame::GetLevelGenerationData().activeBiomeStageName;
  GeneratedStageInfo info = GeneratedStageInfos::GetGeneratedStageInfo(biome);
  info.TimeMedalScores = {0, sum(completed.bronze, floor.medalTimes.bronze),
                          sum(completed.silver, floor.medalTimes.silver), sum(completed.gold, floor.medalTimes.gold)};
  GeneratedStageInfos::SetGeneratedStageInfo(biome, info);
}

/// Pearls lead on to the next biome, or go to the treasure.
void BaseLevelGenerator::AddPearls(int pearls) {
  if (pearls <= 0) return;
  if (!PlayingBiomeContributesTowardsUnlockingNextBiome()) return SaveGame::AddExtraPearlsAccumulated(pearls);
  const SaveGame::LevelGenerationData player = SaveGame::GetLevelGenerationData();
  int total = SaveGame::Sum(player.unlockingBiomeAccumulatedPearlScore, pearls);
  int target = LevelGeneration::GetBiomePearlScoreToCompleteBiome(biomeStageName);
  ProgressionRanks rank = LevelGeneration::FindNewProgressionRank(player.progressionRank, total, target);
  if (rank != player.progressionRank) {
    SaveGame::UpdateLevelGenerationDataPlayerRanks(total < target ? player.DifficultyRank() : DifficultyRanks::Rank0,
                                                   rank);
    for (const auto& slot : levelLayouts[0].levelLayoutSlots)
      for (const auto& section : slot.levelLayoutSlotSections)
        if (section.progressionRanked == rank) sectionSelector->PrioritizeSection(section.section);
  }
  if (total < target) return SaveGame::UpdateLevelGenerationDataUnlockingBiomeAccumulatedPearlScore(total);

  hasUnlockedNextBiome = true;
  SaveGame::UpdateLevelGenerationDataUnlockingBiomeAccumulatedPearlScore(0);  // the next door has a count of its own
  float playTime = SaveGame::GetLevelGenerationData().GetBiomePlayTime(biomeStageName);
  if (rank == ProgressionRanks::End) return AnalyticsManager::TreasureRoomUnlocked(playTime);
  AnalyticsManager::DungeonUnlocked(unlockNextBiomeStageName, playTime);
  Achievements::AchievementsManager::DungeonUnlocked(unlockNextBiomeStageName);
}

// The player leaves the results

void BaseLevelGenerator::OnEndOfRunScreenExit(UIEndOfRunExitType exitType) {
  if (isRunOver) {  // she is still falling asleep
    earlyExit = exitType;
    return;
  }
  switch (exitType) {
    case UIEndOfRunExitType::Replay: Replay(); break;
    case UIEndOfRunExitType::Continue: CleanLevelLoader::LoadLevelAfterCleaning(StageNames::S1_0); break;
    case UIEndOfRunExitType::GoToNewTemple:
      GoToBiome(hasUnlockedNextBiome ? unlockNextBiomeStageName : biomeStageName);
      break;
  }
  if (MainCharacterMove* heroine = MainCharacterMove::Instance()) heroine->OnEndOfRunScreenExit(exitType);
}

void BaseLevelGenerator::Replay() {
  AudioManager::FadeVolumeGameplay(0, 1, 0.3f, 0.6f);
  Achievements::AchievementsManager::DungeonStart();
  AnalyticsManager::DungeonStart(SaveGame::GetLevelGenerationData().activeBiomeStageName);
  UIGameHudStats::Reset();
  OnRunStart();
}

void BaseLevelGenerator::LeaveForBiome(StageNames biome) {
  OnEndRun(CurrentGameData::Pearls(), false);
  GoToBiome(biome);
}

void BaseLevelGenerator::GoToBiome(StageNames biome) const {
  using namespace CleanLevelLoader;
  auto portal = LevelPortal::HubBiomeLevelPortalNameFromStageName;
  if (hasUnlockedNextBiome) {
    using enum SaveGame::LevelPortalData::States;
    if (biomeStageName == StageNames::S1_6) return LoadLevelAfterCleaning(StageNames::S1_0);  // to the treasure
    SaveGame::UpdateLevelPortalData(portal(biomeStageName), AlreadyShownCompletingSequence);
    SaveGame::UpdateLevelPortalData(portal(unlockNextBiomeStageName), NotShownCompletingSequence);
    SaveGame::UpdateLevelGenerationDataToJustUnlockedBiome(unlockNextBiomeStageName);
  }
  SaveGame::UpdateLastLevelPortalTriggeredName(portal(biome));
  SaveGame::UpdateLevelGenerationDataActiveBiome(biome);
  SaveGame::Save();
  LoadLevelAfterCleaning(CurrentStageNameNotOverridden());
}
