#include "services/GameSettings.h"

#include "engine/files/Document.h"
#include "services/SaveGameManager.h"

namespace GameServices {

GameSettings& GameSettings::Instance() { return SaveGameManager::CurrentSave().GameSettings; }
void GameSettings::Save() { SaveGameManager::RequestSave(); }

void GameSettings::Store(engine::Document& document) {
  document("InvertControls", InvertControls);
  document("MoveSpeed", MoveSpeed);
  document("IsVibrationsEnabled", IsVibrationsEnabled);
  document("Language", Language);
  document("MusicVolume", MusicVolume);
  document("SfxVolume", SfxVolume);
  document("HasSeenEoRStoryPearlsTutorial", HasSeenEoRStoryPearlsTutorial);
  document("HasSeenEoRStoryTimeTutorial", HasSeenEoRStoryTimeTutorial);
  document("HasSeenEoRStoryDeathsTutorial", HasSeenEoRStoryDeathsTutorial);
  document("HasSeenEoREndlessPearlsTutorial", HasSeenEoREndlessPearlsTutorial);
  document("HasSeenEoREndlessTimeTutorial", HasSeenEoREndlessTimeTutorial);
  document("HasSeenEoREndlessFloorsTutorial", HasSeenEoREndlessFloorsTutorial);
  document("HasSeenTrophyTutorial", HasSeenTrophyTutorial);
  document("HasSeenHubElevatorToEndlessFloorPoweringUp", HasSeenHubElevatorToEndlessFloorPoweringUp);
  document("HasSeenPearlPileTutorial", HasSeenPearlPileTutorial);
  document("HasSeenEmChallengeRoomTutorial", HasSeenEmChallengeRoomTutorial);
  document("HasSeenFloatyBootsTutorial", HasSeenFloatyBootsTutorial);
  document("HasSeenAntigravityBootsTutorial", HasSeenAntigravityBootsTutorial);
  document("HasSeenEMChallengeRoomEntranceBonusRoom13Completing", HasSeenEMChallengeRoomEntranceBonusRoom13Completing);
  document("HasSeenEMChallengeRoomEntranceDragonfly14Completing", HasSeenEMChallengeRoomEntranceDragonfly14Completing);
  document("HasSeenStorySlateSwipeTutorial", HasSeenStorySlateSwipeTutorial);
  document("HasSeenStorySlateZoomTutorial", HasSeenStorySlateZoomTutorial);
  document("HasSeenIntroAnimAtLeastOnce", HasSeenIntroAnimAtLeastOnce);
  document("LastAchievementUnlockedId", LastAchievementUnlockedId);
  document("HasSeenReturnToTheMoonKingdom", HasSeenReturnToTheMoonKingdom);
  document("HasSeenForgeYourOwnPath", HasSeenForgeYourOwnPath);
}

}  // namespace GameServices
