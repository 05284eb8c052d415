#include "services/EndingAchievement.h"

#include "services/AchievementsIds.h"
#include "services/AchievementsSystem.h"
#include "services/GameSettings.h"
#include "services/SaveGame.h"

void EndingAchievement::Describe(Fields& fields) { MEMBERS(fields, isNormalEnding); }

void EndingAchievement::OnFirstRun() {
  using enum Achievements::AchievementsIds;
  auto& settings = GameServices::GameSettings::Instance();
  bool& hasSeen = isNormalEnding ? settings.HasSeenReturnToTheMoonKingdom : settings.HasSeenForgeYourOwnPath;
  if (hasSeen) return;
  const Achievements::Achievement* achievement = Achievements::AchievementsSystem::GetAchievement(
      engine::NameOf(isNormalEnding ? Story_ReturnToTheMoonKingdom : Story_ForgeYourOwnPath));
  if (!achievement || !achievement->Unlocked()) return;
  Achievements::AchievementsSystem::TriggerUnlockEvent(*achievement);
  hasSeen = true;
  SaveGame::Save();
}
