#pragma once
#include "ui/boards/UILeaderboardList.h"
#include "ui/pages/UINavigationBar.h"
#include "ui/pages/UIPageController.h"
#include "ui/pages/UIScreenTitle.h"
#include "ui/pages/UITallScreen.h"

namespace VexaUI {

/// The leaderboard of one stage or of one endless biome, with its name above it.
class UILeaderboardsPage : public Component {
 public:
  void Init(CleanLevelLoader::StageNames stage, bool isStory, int newScore = UILeaderboardList::noNewScore);
  void ShowPlace(CleanLevelLoader::StageNames stage) const { screenTitle->ShowPlace(stage); }
  UILeaderboardList& List() const { return *leaderboardList; }

  void Describe(Fields& fields) override { MEMBERS(fields, screenTitle, leaderboardList); }

 private:
  Ref<UIScreenTitle> screenTitle;
  Ref<UILeaderboardList> leaderboardList;
};

/// All leaderboards of the story, or of the endless floors: a page and a tab for each place in which she has finished a
/// run.
class UILeaderboards : public UITallScreen {
 public:
  static UILeaderboards* Instance();
  /// Whether she has a score there.
  static bool HasBeenTo(CleanLevelLoader::StageNames stage, bool isStory);

  /// Opens it on a place, by its number in `UIUtils`.
  void OpenScreen(int levelId, bool isStory);

  void Describe(Fields& fields) override;

 private:
  void OnPageSwitch(int page) { navigationBar->ShowTab(page); }
  void OnNavigationBar(int page) { pageController->ChangePage(page, false); }

  Ref<UIPageController> pageController;
  Ref<UINavigationBar> navigationBar;
  std::vector<Ref<UILeaderboardsPage>> pages;  // in the order of the story
};

}  // namespace VexaUI
