#include "services/AchievementsSystem.h"

#include "kit/Logging.h"
#include "services/AnalyticsManager.h"
#include "services/SaveGame.h"
#include "services/SaveGameManager.h"

namespace Achievements::AchievementsSystem {

Event<const Achievement&> OnAchievementUnlocked;

namespace {

std::vector<Achievement>& Registry() {
  static std::vector<Achievement> achievements = [] {
    auto list = engine::Resources::Load<AchievementsList>("achievements");
    std::vector<Achievement> all = list ? list->achievements : std::vector<Achievement>();
    for (Achievement& achievement : all) achievement.FillIn();
    return all;
  }();
  return achievements;
}

Achievement* Find(std::string_view id) {
  auto found = std::find_if(Registry().begin(), Registry().end(), [=](auto& one) { return one.Id == id; });
  if (found != Registry().end()) return &*found;
  Logging::LogError("Achievement " + std::string(id) + " was not found");
  return nullptr;
}

void Raise(Achievement& achievement, int value, bool silently) {
  if (value <= achievement.Value) return;
  int tierBefore = achievement.GetCurrentTierNumber();
  achievement.Value = value;
  GameServices::SaveGameManager::UpdateAchievement(achievement.Id, value);
  if (achievement.GetCurrentTierNumber() == tierBefore) return;
  if (!silently) TriggerUnlockEvent(achievement);
  AnalyticsManager::AchievementUnlocked(achievement);
  SaveGame::Save();
}

}  // namespace

const std::vector<Achievement>& All() { return Registry(); }
const Achievement* GetAchievement(std::string_view id) { return Find(id); }

void Increment(std::string_view id, int by, bool silently) {
  if (Achievement* achievement = Find(id)) Raise(*achievement, achievement->Value + by, silently);
}

void UpdateAchievementValue(std::string_view id, int value) {
  if (Achievement* achievement = Find(id)) Raise(*achievement, value, false);
}

void TriggerUnlockEvent(const Achievement& achievement) {
  GameServices::GameSettings::Instance().LastAchievementUnlockedId = achievement.Id;
  OnAchievementUnlocked(achievement);
}

void InitializeAchievements(const std::map<std::string, int>& values) {
  for (Achievement& achievement : Registry()) {
    auto stored = values.find(achievement.Id);
    achievement.Value = stored == values.end() ? 0 : stored->second;
  }
}

}  // namespace Achievements::AchievementsSystem
