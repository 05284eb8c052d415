#include "ui/boards/UIPageAchievementsInfo.h"

#include "services/AchievementsSystem.h"
#include "services/GameSettings.h"
#include "services/SaveGame.h"
#include "stage/MainLoop.h"
#include "ui/boards/UIAchievements.h"
#include "ui/pages/UIUtils.h"

namespace VexaUI {

using Achievements::Achievement;
using CleanLevelLoader::StageNames;
namespace AchievementsSystem = Achievements::AchievementsSystem;

void UIPageAchievementsInfo::Describe(Fields& fields) {
  MEMBERS(fields, nextAchievementCard, previousAchievementCard, complete, progressLabel);
  fields.Operation("OnViewAllButtonPressed", &UIPageAchievementsInfo::OnViewAllButtonPressed);
}

/// Whether its next tier is half done, or takes only a step or two.
static bool IsCloseToCompletion(const Achievement& achievement) {
  int tier = achievement.GetCurrentTierNumber(), goal = achievement.GetNextTier().UnlockValue;
  bool isCounted = achievement.Tiered() || achievement.Type == Achievements::Type::Incremental;
  return !isCounted || goal <= tier + 1 || achievement.Value() >= goal / 2;
}

/// Prefers one that can be won here.
const Achievement* UIPageAchievementsInfo::ChooseNext() const {
  bool isEndless = MainLoop::Instance() && MainLoop::Instance()->IsGeneratedLevel();
  StageNames here =
      isEndless ? SaveGame::GetLevelGenerationData().activeBiomeStageName : CleanLevelLoader::CurrentStageName();
  const Achievement* elsewhere = nullptr;
  for (const Achievement& achievement : AchievementsSystem::All()) {
    if (achievement.Unlocked() || !IsCloseToCompletion(achievement)) continue;
    if (!elsewhere) elsewhere = &achievement;
    bool isHere = achievement.StageName == StageNames::None || achievement.StageName == here;
    if (here != StageNames::S1_0 && achievement.IsDungeon == isEndless && isHere) return &achievement;
  }
  return elsewhere;
}

void UIPageAchievementsInfo::Init() {
  auto count = UIUtils::GetNumberOfAchievements();
  bool isComplete = count.unlocked == count.total;  // there is nothing else to say then
  complete->SetActive(isComplete);
  progressLabel->object().Parent()->SetActive(!isComplete);
  if (!nextAchievement || nextAchievement->Unlocked()) nextAchievement = ChooseNext();
  const std::string& last = GameServices::GameSettings::Instance().LastAchievementUnlockedId;
  const Achievement* previous = last.empty() ? nullptr : AchievementsSystem::GetAchievement(last);
  for (auto [card, achievement] :
       {std::pair(nextAchievementCard.Find(), nextAchievement), {previousAchievementCard.Find(), previous}}) {
    card->object().Parent()->SetActive(achievement && !isComplete);
    if (achievement) card->Init(*achievement);
  }
  progressLabel->SetTotal(count.total);
  progressLabel->SetScore(count.unlocked);
}

void UIPageAchievementsInfo::OnViewAllButtonPressed() {
  if (auto* all = UIAchievements::Instance()) all->OpenScreen();
}

}  // namespace VexaUI
