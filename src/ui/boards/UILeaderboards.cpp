#include "ui/boards/UILeaderboards.h"

#include "services/SaveGame.h"
#include "ui/pages/UIScreenRoot.h"
#include "ui/pages/UIUtils.h"

namespace VexaUI {

using CleanLevelLoader::StageNames;

void UILeaderboardsPage::Init(StageNames stage, bool isStory, int newScore) {
  ShowPlace(stage);
  using namespace Achievements::LeaderboardUtils;
  leaderboardList->Init(isStory ? TempleLevelNameToLeaderboardId(stage) : DungeonLevelNameToLeaderboardId(stage),
                        newScore);
}

UILeaderboards* UILeaderboards::Instance() { return UIScreenRoot::Only<UILeaderboards>("leaderboards"); }

void UILeaderboards::Describe(Fields& fields) {
  UIScreen::Describe(fields);
  MEMBERS(fields, pageController, navigationBar, pages);
  fields.Operation("OnPageSwitch", &UILeaderboards::OnPageSwitch);
  fields.Operation("OnNavigationBar", &UILeaderboards::OnNavigationBar);
}

bool UILeaderboards::HasBeenTo(StageNames stage, bool isStory) {
  if (isStory) return SaveGame::IsStageStateCompleted(stage);
  const auto& data = SaveGame::GetLevelGenerationData();
  return data.HasBiomeData(stage) && data.GetBiomePlayTime(stage) > 0;
}

void UILeaderboards::OpenScreen(int levelId, bool isStoryMode) {
  isStory = isStoryMode;
  int shown = levelId + (isStory ? 0 : 1), page = 0;  // nobody runs on endless floors of the first stage
  for (int i = 0; i < std::ssize(pages); ++i) {
    StageNames stage = UIUtils::NumberToStoryLevelName(i);
    bool isThere = HasBeenTo(stage, isStory) && (isStory || i > 0);
    pages[static_cast<size_t>(i)]->ShowPlace(stage);  // a finger may pull it into view before it is turned to
    pageController->SetPageActive(i, isThere);
    navigationBar->SetToggleActive(i, isStory || i > 0);
    navigationBar->SetToggleInteractable(i, isThere);
    if (isThere && i < shown) ++page;
  }
  isAsked.assign(pages.size(), false);
  UIScreen::OpenScreen();
  pageController->ChangePage(page, true);
}

void UILeaderboards::OnPageSwitch(int page) {
  navigationBar->ShowTab(page);
  Object* shown = pageController->GetActivePage(page);
  for (size_t i = 0; i < pages.size(); ++i)
    if (pages[i]->object().Parent() == shown && !isAsked[i]) {
      isAsked[i] = true;
      pages[i]->Init(UIUtils::NumberToStoryLevelName(static_cast<int>(i)), isStory);
    }
}

}  // namespace VexaUI
