#pragma once
#include "engine/time/Date.h"
#include "services/GameSettings.h"
#include "services/SaveData.h"

namespace DravonCloudSave {
enum class CloudSaveResolution : int32_t;
}

namespace GameServices {

/// Everything that is kept about a player: one document, with these members as its keys.
struct SaveGameWrapper {
  std::map<std::string, int> Achievements;  // progress by id
  SaveGame::SaveData Data;
  GameServices::GameSettings GameSettings;
  engine::Date LastUpdated;

  /// Whether anybody has played on it. A save that holds nothing never takes the place of one that does.
  bool HasBegun() const { return LastUpdated != engine::Date(); }
  std::string ToText() const;
  void Store(engine::Document& document);
};

/// Holds the current save, and brings it to the games service and back. The device keeps it, too: whatever the service
/// answers, if it ever does, the player goes on playing and finds it all at her next start.
namespace SaveGameManager {

/// The current save. While nobody is signed in, it is a new one that is never written.
SaveGameWrapper& CurrentSave();
void SetCurrentSave(SaveGameWrapper save);
void NewGame();
/// Takes over a stored save. Text that can't be read is put aside, and a new game begins.
void LoadGameData(std::string_view text);

/// A player has signed in. She starts with the save on this device, and soon gets the one at the service, which is
/// asked again and again until it answers.
void GetSlots(const std::string& playerId);
/// Whether she can begin: the service has told of her save, or it has failed and this device has one.
bool IsReady();
/// Blocks until the service has answered everything, or for that many seconds.
bool WaitForAnswers(float seconds);
/// Call it in every frame.
void AskAgainIfNeeded();
/// She has gone. Her save is no longer written.
void SignOut();

/// One save is written after the other. Those asked for meanwhile become one.
void Save();
/// Leaves the saving to the next `Save`, or to whoever calls `SaveIfRequested`.
void RequestSave();
void SaveIfRequested();
/// The number of the last error of the games service since this was last called. The player is told when she has a
/// moment for it.
std::optional<int> TakeErrorToTell();
/// Call it before a new game replaces the save. If anything was done in it, a copy stays in the folder "replaced
/// saves", and so does a save of another device that waits for the player's choice.
void PutAsideCurrentSave();
/// Begins anew, also in the cloud.
void DeleteSaveGame();
/// At the end of the program: writes what has not been written yet.
void Finish();

/// The save that the player made on another device while she went on here. Both are kept, and she plays on with the one
/// here until the title page has asked her.
std::optional<SaveGameWrapper> ConflictToResolve();
/// She has chosen: the save here, or the other one.
void ResolveConflict(DravonCloudSave::CloudSaveResolution resolution);

void UpdateAchievement(const std::string& id, int value);
void ResetAchievementsCache();

}  // namespace SaveGameManager
}  // namespace GameServices
