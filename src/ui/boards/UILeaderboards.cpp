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

void UILeaderboards::OpenScreen(int levelId, bool isStory) {
  UIScreen::OpenScreen();
  int shown = levelId + (isStory ? 0 : 1), page = 0;  // nobody runs on endless floors of the first stage
  for (int i = 0; i < std::ssize(pages); ++i) {
    StageNames stage = UIUtils::NumberToStoryLevelName(i);
    bool isThere = HasBeenTo(stage, isStory) && (isStory || i > 0);
    pageController->SetPageActive(i, isThere);
    if (isThere) pages[static_cast<size_t>(i)]->Init(stage, isStory);
    navigationBar->SetToggleActive(i, isStory || i > 0);
    navigationBar->SetToggleInteractable(i, isThere);
    if (isThere && i < shown) ++page;
  }
  pageController->ChangePage(page, true);
}

}  // namespace VexaUI
