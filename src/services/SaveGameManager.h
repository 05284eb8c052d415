#pragma once
#include "engine/time/Date.h"
#include "kit/Platform.h"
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

/// Holds the current save, and brings it to the games service and back.
namespace SaveGameManager {

/// While there is none yet, a new one that is never written.
SaveGameWrapper& CurrentSave();
void SetCurrentSave(SaveGameWrapper save);
void NewGame();
/// A text that is no save gives a new game.
void LoadGameData(std::string_view text);
extern Event<> OnSaveLoaded;  // the first one since the program began

void Save();
/// Leaves it to the next save, or to whoever calls `SaveIfRequested`.
void RequestSave();
void SaveIfRequested();
/// Begins anew, also in the cloud.
void DeleteSaveGame();

void UpdateAchievement(const std::string& id, int value);
void ResetAchievementsCache();

}  // namespace SaveGameManager
}  // namespace GameServices
