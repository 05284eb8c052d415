#include "ui/boards/UIAchievements.h"

#include "engine/localisation/Localized.h"
#include "engine/text/Text.h"
#include "services/AchievementsSystem.h"
#include "stage/MainLoop.h"
#include "ui/Terms.h"
#include "ui/pages/UIScreenRoot.h"
#include "ui/pages/UIUtils.h"

namespace VexaUI {

using Achievements::Achievement;

UIAchievements* UIAchievements::Instance() { return UIScreenRoot::Only<UIAchievements>("achievements"); }

void UIAchievements::Describe(Fields& fields) {
  UIScreen::Describe(fields);
  MEMBERS(fields, list, typeToggle, modeLabel, modeProgressLabel);
  fields.Operation("SetAchievementsListType", &UIAchievements::SetAchievementsListType);
}

void UIAchievements::OnOpen() {
  UITallScreen::OnOpen();
  bool isEndless = MainLoop::Instance() && MainLoop::Instance()->IsGeneratedLevel();
  typeToggle->Set(isEndless, false);
  SetAchievementsListType(isEndless);
}

void UIAchievements::SetAchievementsListType(bool isDungeonsAchievements) {
  std::vector<const Achievement*> shown;
  for (const Achievement& achievement : Achievements::AchievementsSystem::All())
    if (achievement.IsDungeon == isDungeonsAchievements) shown.push_back(&achievement);
  list->Start<UIAchievementCard>(std::move(shown));
  modeLabel->Show(isDungeonsAchievements ? Terms::endless : Terms::story, true);
  auto count =
      isDungeonsAchievements ? UIUtils::GetNumberOfEndlessAchievements() : UIUtils::GetNumberOfStoryAchievements();
  modeProgressLabel->Set(std::to_string(count.unlocked) + "/" + std::to_string(count.total));
}

UIAchievementDetails* UIAchievementDetails::Instance() {
  return UIScreenRoot::Only<UIAchievementDetails>("achievementDetails");
}

void UIAchievementDetails::Describe(Fields& fields) {
  UIScreen::Describe(fields);
  MEMBERS(fields, achievementCard, descriptionLabel, modeLabel, locationLabel);
}

void UIAchievementDetails::OpenScreen(const Achievement& achievement) {
  UIScreen::OpenScreen();
  achievementCard->Init(achievement);
  modeLabel->Show(achievement.IsDungeon ? Terms::endless : Terms::story, true);
  bool isSecret = achievement.Hidden && !achievement.Unlocked();
  const Achievements::AchievementTier& next = achievement.GetNextTier();
  descriptionLabel->SetAchievementLocalizationParameters(achievement);
  descriptionLabel->Show(isSecret ? Terms::secret : next.Description, true);
  bool hasPlace = achievement.StageName != CleanLevelLoader::StageNames::None;
  if (hasPlace)
    locationLabel->ShowPlace(achievement.StageName);
  else
    locationLabel->SetTitle("", {}, false);
}

}  // namespace VexaUI
