#pragma once
#include "engine/time/Date.h"
#include "services/GameSettings.h"
#include "services/SaveData.h"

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

/// Holds the current save, and brings it to the games service and back. Whatever the service answers, and when it never
/// does, the player goes on playing.
namespace SaveGameManager {

/// While nobody is signed in, or her save could not be read, a new one that is never written.
SaveGameWrapper& CurrentSave();
void SetCurrentSave(SaveGameWrapper save);
void NewGame();
/// A text that is no save gives a new game; it is put aside.
void LoadGameData(std::string_view text);

/// A player has signed in: reads her save, which takes seconds at worst.
void GetSlots();
/// She has gone. Her save is no longer written.
void SignOut();

/// One save is written after the other. Those asked for meanwhile become one.
void Save();
/// Leaves it to the next save, or to whoever calls `SaveIfRequested`.
void RequestSave();
void SaveIfRequested();
/// Begins anew, also in the cloud.
void DeleteSaveGame();
/// At the end of the program: writes what has not been written yet.
void Finish();

void UpdateAchievement(const std::string& id, int value);
void ResetAchievementsCache();

}  // namespace SaveGameManager
}  // namespace GameServices
