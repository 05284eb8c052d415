#pragma once
#include <string>

namespace engine {
class Document;
}

namespace GameServices {

/// The player's settings, and which one-time hints and scenes she has seen. They are part of the save: the members are
/// keys of the stored text.
struct GameSettings {
  bool InvertControls = true;  // dragging the ground moves her the other way
  float MoveSpeed = 2;         // how far a drag takes her
  bool IsVibrationsEnabled = true;
  std::string Language;  // a code; empty: that of the player's profile
  float MusicVolume = 1, SfxVolume = 1;

  // The end of a run has explained this medal.
  bool HasSeenEoRStoryPearlsTutorial = false, HasSeenEoRStoryTimeTutorial = false;
  bool HasSeenEoRStoryDeathsTutorial = false, HasSeenEoREndlessPearlsTutorial = false;
  bool HasSeenEoREndlessTimeTutorial = false, HasSeenEoREndlessFloorsTutorial = false;

  bool HasSeenTrophyTutorial = false;
  bool HasSeenHubElevatorToEndlessFloorPoweringUp = false;
  bool HasSeenPearlPileTutorial = false;
  bool HasSeenEmChallengeRoomTutorial = false;
  bool HasSeenFloatyBootsTutorial = false, HasSeenAntigravityBootsTutorial = false;
  bool HasSeenEMChallengeRoomEntranceBonusRoom13Completing = false;
  bool HasSeenEMChallengeRoomEntranceDragonfly14Completing = false;
  bool HasSeenStorySlateSwipeTutorial = false, HasSeenStorySlateZoomTutorial = false;
  bool HasSeenIntroAnimAtLeastOnce = false;
  std::string LastAchievementUnlockedId;
  bool HasSeenReturnToTheMoonKingdom = false, HasSeenForgeYourOwnPath = false;

  void Store(engine::Document& document);

  /// The settings of the current save. While there is none, those of a new player.
  static GameSettings& Instance();
  /// Asks for them to be written with the next save; the menu does that when it opens or closes.
  static void Save();
};

}  // namespace GameServices
