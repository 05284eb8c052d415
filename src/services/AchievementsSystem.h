#pragma once
#include "services/Achievement.h"

/// All achievements, and what happens when one is unlocked. What counts for which is decided by `AchievementsManager`.
namespace Achievements::AchievementsSystem {

const std::vector<Achievement>& All();
/// None for an unknown id, which is reported.
const Achievement* GetAchievement(std::string_view id);

/// One was unlocked, or a further tier of it, and the player may know.
extern Event<const Achievement&> OnAchievementUnlocked;

/// Silently: stored like any other, but left for a later scene to reveal by `TriggerUnlockEvent`.
void Increment(std::string_view id, int by, bool silently);
/// Keeps the greater value.
void UpdateAchievementValue(std::string_view id, int value);
void TriggerUnlockEvent(const Achievement& achievement);

}  // namespace Achievements::AchievementsSystem
