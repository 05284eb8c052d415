#include "services/SaveGameManager.h"

#include "engine/files/Document.h"
#include "engine/localisation/Localisation.h"
#include "kit/Logging.h"
#include "kit/Platform.h"
#include "services/AchievementsSystem.h"

namespace GameServices {

std::string SaveGameWrapper::ToText() const { return engine::Document::Write(*this); }

void SaveGameWrapper::Store(engine::Document& document) {
  document("Achievements", Achievements)("Data", Data)("GameSettings", GameSettings)("LastUpdated", LastUpdated);
}

namespace SaveGameManager {

namespace {
SaveGameWrapper current;
bool hasSave = false, saveRequested = false;
}  // namespace

Event<> OnSaveLoaded;

SaveGameWrapper& CurrentSave() { return current; }

void SetCurrentSave(SaveGameWrapper save) {
  current = std::move(save);
  Achievements::AchievementsSystem::InitializeAchievements(current.Achievements);
  if (!current.GameSettings.Language.empty()) engine::Localisation::SetByCode(current.GameSettings.Language);
  if (!std::exchange(hasSave, true)) OnSaveLoaded();
}

void NewGame() { SetCurrentSave({}); }

void LoadGameData(std::string_view text) {
  auto save = engine::Document::Read<SaveGameWrapper>(text);
  if (!save) Logging::LogError("Save data is invalid, creating new save.");
  SetCurrentSave(save.value_or(SaveGameWrapper()));
}

void Save() {
  if (!hasSave) return Logging::Log("there is no save to write");
  current.LastUpdated = engine::Date::Now();
  saveRequested = false;
  UNBUILT();  // written to the cloud, one at a time
}

void RequestSave() { saveRequested = true; }
void SaveIfRequested() {
  if (saveRequested) Save();
}

void DeleteSaveGame() {
  SetCurrentSave({});
  UNBUILT();  // deleted in the cloud
}

void UpdateAchievement(const std::string& id, int value) { current.Achievements[id] = value; }

void ResetAchievementsCache() {
  current.Achievements.clear();
  current.GameSettings.LastAchievementUnlockedId.clear();
  Save();
}

}  // namespace SaveGameManager
}  // namespace GameServices
