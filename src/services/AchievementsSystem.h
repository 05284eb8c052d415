#pragma once
#include "services/Achievement.h"

/// All achievements, and what happens when one is unlocked. `AchievementsManager` decides what counts for which.
namespace Achievements::AchievementsSystem {

const std::vector<Achievement>& All();
/// None for an unknown id, which is reported.
const Achievement* GetAchievement(std::string_view id);

/// Where progress is stored: in the save, unless another place is given. It must live as long as it is used.
struct IAchievementsService {
  virtual ~IAchievementsService() = default;
  virtual void UpdateAchievement(const std::string& id, int value) = 0;
  virtual void ResetAchievementsCache() = 0;
};
void SetService(IAchievementsService* service);  // none: the save

/// Stores nothing, but logs what would be stored.
struct LogAchievementsService : IAchievementsService {
  void UpdateAchievement(const std::string& id, int value) override;
  void ResetAchievementsCache() override {}
};

/// An achievement, or a further tier of it, was unlocked, and the player may know.
extern Event<const Achievement&> OnAchievementUnlocked;

/// With `silently`, progress is stored as usual, but left for a later scene to reveal by `TriggerUnlockEvent`.
void Increment(std::string_view id, int by, bool silently);
/// Keeps the greater value.
void UpdateAchievementValue(std::string_view id, int value);
void TriggerUnlockEvent(const Achievement& achievement);
void ResetAchievements();  // all begin anew

}  // namespace Achievements::AchievementsSystem
