#include "services/GameSettings.h"

#include "engine/files/Document.h"
#include "services/SaveGameManager.h"

namespace GameServices {

GameSettings& GameSettings::Instance() { return SaveGameManager::CurrentSave().GameSettings; }
void GameSettings::Save() { SaveGameManager::RequestSave(); }

void GameSettings::Store(engine::Document& document) {
  MEMBERS(document, InvertControls);
  MEMBERS(document, MoveSpeed);
  MEMBERS(document, IsVibrationsEnabled);
  MEMBERS(document, Language);
  MEMBERS(document, MusicVolume);
  MEMBERS(document, SfxVolume);
  MEMBERS(document, HasSeenEoRStoryPearlsTutorial);
  MEMBERS(document, HasSeenEoRStoryTimeTutorial);
  MEMBERS(document, HasSeenEoRStoryDeathsTutorial);
  MEMBERS(document, HasSeenEoREndlessPearlsTutorial);
  MEMBERS(document, HasSeenEoREndlessTimeTutorial);
  MEMBERS(document, HasSeenEoREndlessFloorsTutorial);
  MEMBERS(document, HasSeenTrophyTutorial);
  MEMBERS(document, HasSeenHubElevatorToEndlessFloorPoweringUp);
  MEMBERS(document, HasSeenPearlPileTutorial);
  MEMBERS(document, HasSeenEmChallengeRoomTutorial);
  MEMBERS(document, HasSeenFloatyBootsTutorial);
  MEMBERS(document, HasSeenAntigravityBootsTutorial);
  MEMBERS(document, HasSeenEMChallengeRoomEntranceBonusRoom13Completing);
  MEMBERS(document, HasSeenEMChallengeRoomEntranceDragonfly14Completing);
  MEMBERS(document, HasSeenStorySlateSwipeTutorial);
  MEMBERS(document, HasSeenStorySlateZoomTutorial);
  MEMBERS(document, HasSeenIntroAnimAtLeastOnce);
  MEMBERS(document, LastAchievementUnlockedId);
  MEMBERS(document, HasSeenReturnToTheMoonKingdom);
  MEMBERS(document, HasSeenForgeYourOwnPath);
}

}  // namespace GameServices
