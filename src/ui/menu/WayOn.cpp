#include "ui/menu/WayOn.h"

#include "hub/portals/LevelPortal.h"
#include "services/GameSettings.h"
#include "services/SaveGame.h"
#include "ui/pages/UIUtils.h"

namespace WayOn {

using enum StageNames;
using GameServices::GameSettings;
using PortalStates = SaveGame::LevelPortalData::States;

namespace {

bool HasShownCompleting(std::string_view portal) {
  return SaveGame::GetLevelPortalDataStateAlreadyShownCompletingSequence(portal);
}

std::string StoryPortal(StageNames stage) { return LevelPortal::HubStoryLevelPortalNameFromStageName(stage); }
std::string EndlessPortal(StageNames biome) { return LevelPortal::HubBiomeLevelPortalNameFromStageName(biome); }

/// She came out of endless floors whose target she had reached, and the next ones were to open.
void OpenNextFloors(const std::string& lastPortal) {
  auto rank = SaveGame::GetLevelGenerationData().progressionRank;
  if (rank < LevelGeneration::ProgressionRanks::Biome1Water00 || !LevelPortal::IsEndlessModePortalName(lastPortal))
    return;
  std::string finished = EndlessPortal(LevelGeneration::PreviousBiomeStageName(rank));
  if (HasShownCompleting(finished)) return;
  StageNames next = LevelGeneration::BiomeStageName(rank);
  SaveGame::UpdateLevelPortalData(finished, PortalStates::AlreadyShownCompletingSequence);
  SaveGame::UpdateLevelPortalData(EndlessPortal(next), PortalStates::NotShownCompletingSequence);
  SaveGame::UpdateLevelGenerationDataActiveBiome(next);
}

/// She came out of a stage that she had finished, and the next one was to open.
void OpenNextStage(const std::string& lastPortal) {
  StageNames last = SaveGame::LastStoryStageEnteredName();
  if (lastPortal.empty() || HasShownCompleting(lastPortal) || LevelPortal::IsEndlessModePortalName(lastPortal) ||
      !SaveGame::IsStageStateCompleted(last))
    return;
  SaveGame::UpdateLevelPortalData(lastPortal, PortalStates::AlreadyShownCompletingSequence);
  if (last == S1_6) return;
  using namespace VexaUI::UIUtils;
  StageNames next = NumberToStoryLevelName(StoryLevelNameToNumber(last) + 1);
  SaveGame::UpdateLevelPortalData(StoryPortal(next), PortalStates::NotShownCompletingSequence);
  SaveGame::UpdateLastStoryStageEnteredName(next);
  SaveGame::UpdateLastStoryStageEnteredConsecutiveCount(0);
}

}  // namespace

StageNames ToStory() {
  LevelPortal::CatchUpWithStages();
  std::string lastPortal = SaveGame::LastLevelPortalTriggeredName();
  if (lastPortal == LevelPortal::levelPortalName1_beach && !SaveGame::IsStageStateCompleted(Beach)) return Beach;
  StageNames last = SaveGame::LastStoryStageEnteredName();
  if (last != None) SaveGame::UpdateLastLevelPortalTriggeredName(StoryPortal(last));
  OpenNextFloors(lastPortal);
  SaveGame::Save();
  return last == None || SaveGame::IsStageStateCompleted(last) ? S1_0 : last;
}

StageNames ToEndlessFloors() {
  std::string lastPortal = SaveGame::LastLevelPortalTriggeredName();
  SaveGame::UpdateLastLevelPortalTriggeredName(EndlessPortal(SaveGame::GetLevelGenerationData().activeBiomeStageName));
  OpenNextStage(lastPortal);
  GameSettings::Instance().HasSeenHubElevatorToEndlessFloorPoweringUp = true;
  SaveGame::Save();
  return S1_7;
}

}  // namespace WayOn
