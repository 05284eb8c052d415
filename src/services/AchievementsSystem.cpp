#include "services/AchievementsSystem.h"

#include "kit/Logging.h"
#include "services/AnalyticsManager.h"
#include "services/SaveGame.h"
#include "services/SaveGameManager.h"

namespace Achievements::AchievementsSystem {

Event<const Achievement&> OnAchievementUnlocked;

const std::vector<Achievement>& All() {
  static const std::vector<Achievement> achievements = [] {
    auto list = engine::Resources::Load<AchievementsList>("achievements");
    std::vector<Achievement> all = list ? list->achievements : std::vector<Achievement>();
    for (Achievement& achievement : all) achievement.FillIn();
    return all;
  }();
  return achievements;
}

const Achievement* GetAchievement(std::string_view id) {
  auto found = std::find_if(All().begin(), All().end(), [=](auto& one) { return one.Id == id; });
  if (found != All().end()) return &*found;
  Logging::LogError("Achievement " + std::string(id) + " was not found");
  return nullptr;
}

namespace {

struct SaveAchievementsService : IAchievementsService {
  void UpdateAchievement(const std::string& id, int value) override {
    GameServices::SaveGameManager::UpdateAchievement(id, value);
  }
  void ResetAchievementsCache() override { GameServices::SaveGameManager::ResetAchievementsCache(); }
} save;
IAchievementsService* service = &save;

}  // namespace

void SetService(IAchievementsService* newService) { service = newService ? newService : &save; }

void LogAchievementsService::UpdateAchievement(const std::string& id, int value) {
  Logging::Log("Updated achievement " + id + " to " + std::to_string(value));
}

static void Raise(const Achievement& achievement, int value, bool silently) {
  if (value <= achievement.Value()) return;
  int tierBefore = achievement.GetCurrentTierNumber();
  service->UpdateAchievement(achievement.Id, value);
  if (achievement.GetCurrentTierNumber() == tierBefore) return;
  if (!silently) TriggerUnlockEvent(achievement);
  AnalyticsManager::AchievementUnlocked(achievement);
  SaveGame::Save();
}

void Increment(std::string_view id, int by, bool silently) {
  const Achievement* achievement = GetAchievement(id);
  if (achievement) Raise(*achievement, SaveGame::Sum(achievement->Value(), by), silently);
}

void UpdateAchievementValue(std::string_view id, int value) {
  if (const Achievement* achievement = GetAchievement(id)) Raise(*achievement, value, false);
}

void TriggerUnlockEvent(const Achievement& achievement) {
  GameServices::GameSettings::Instance().LastAchievementUnlockedId = achievement.Id;
  OnAchievementUnlocked(achievement);
}

void ResetAchievements() { service->ResetAchievementsCache(); }

}  // namespace Achievements::AchievementsSystem
