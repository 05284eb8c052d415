#pragma once
#include "engine/time/Date.h"
#include "services/GameSettings.h"
#include "services/SaveData.h"

namespace DravonCloudSave {
enum class CloudSaveResolution : int32_t;
}

namespace GameServices {

/// All that is kept of a player: one document, with these members as its keys.
struct SaveGameWrapper {
  std::map<std::string, int> Achievements;  // progress by id
  SaveGame::SaveData Data;
  GameServices::GameSettings GameSettings;
  engine::Date LastUpdated;

  std::string ToText() const;
  void Store(engine::Document& document);
};

/// Holds the current save, and brings it to the games service and back. The device keeps it, too: whatever the service
/// answers, and when it never does, the player goes on playing and finds it all at her next start.
namespace SaveGameManager {

/// While nobody is signed in, a new one that is never written.
SaveGameWrapper& CurrentSave();
void SetCurrentSave(SaveGameWrapper save);
void NewGame();
/// A text that is no save gives a new game; it is put aside.
void LoadGameData(std::string_view text);

/// A player has signed in. She has what this device keeps of her, and soon what the service does. Until that has
/// answered it is asked again and again.
void GetSlots(const std::string& playerId);
/// Her save is there, as far as anybody knows.
bool IsReady();
/// Blocks until the service has answered what it was asked, for so many seconds at most.
bool WaitForAnswers(float seconds);
/// In every frame.
void AskAgainIfNeeded();
/// She has gone. Her save is no longer written.
void SignOut();

/// One save is written after the other. Those asked for meanwhile become one.
void Save();
/// Leaves it to the next save, or to whoever calls `SaveIfRequested`.
void RequestSave();
void SaveIfRequested();
/// What the games service has refused since somebody last asked, by its number. The player is told when she has a
/// moment for it.
std::optional<int> TakeErrorToTell();
/// For what is about to begin anew: a save in which anything was done stays in the folder "replaced saves", and so does
/// one of another device that waits for the player's choice.
void PutAsideCurrentSave();
/// Begins anew, also in the cloud.
void DeleteSaveGame();
/// At the end of the program: writes what has not been written yet.
void Finish();

/// What the player has saved on another device while she went on here. Both are kept, and she plays on with what is
/// here, until the title page has asked her.
std::optional<SaveGameWrapper> ConflictToResolve();
/// She has chosen: what is here, or the other one.
void ResolveConflict(DravonCloudSave::CloudSaveResolution resolution);

void UpdateAchievement(const std::string& id, int value);
void ResetAchievementsCache();

}  // namespace SaveGameManager
}  // namespace GameServices
