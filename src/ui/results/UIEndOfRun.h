#pragma once
#include "services/ReviewSystem.h"
#include "ui/boards/UILeaderboards.h"
#include "ui/results/UIPageMedals.h"
#include "ui/results/UIPagePearlProgress.h"
#include "ui/results/UIPageStorySlates.h"

namespace VexaUI {

/// How the player leaves the results of a run.
enum class UIEndOfRunExitType { Replay, Continue, GoToNewTemple };

/// The results of a run: medals, leaderboard, slates, and on endless floors what its pearls open. It compares them with
/// the save as it was before the run, and leads on from its last page.
class UIEndOfRun : public UIScreen {
 public:
  using OnExit = Callback<void(UIEndOfRunExitType)>;

  /// Creates the page ahead of time. It is large, so callers do this while the loading screen is up.
  static void Prepare();

  static void OpenStoryScreen(const std::optional<SaveGame::StageData>& stageData,
                              const std::optional<SaveGame::StageCollectedSlateIdData>& slates,
                              const CurrentGameData::BaseGameData& gameData, int playerLeaderboardScore,
                              const OnExit& onScreenExit);
  static void OpenEndlessScreen(const SaveGame::LevelGenerationData& stageData,
                                const std::optional<SaveGame::StageCollectedSlateIdData>& slates,
                                const CurrentGameData::BaseGameData& gameData, int playerLeaderboardScore,
                                const OnExit& onScreenExit);

  // The stones of the last page. The first one counts.
  void OnReplayButtonPressed() { Exit(UIEndOfRunExitType::Replay); }
  void OnContinueButtonPressed() { Exit(UIEndOfRunExitType::Continue); }
  void OnNewBiomeButtonPressed() { Exit(UIEndOfRunExitType::GoToNewTemple); }

  void Describe(Fields& fields) override;

 private:
  enum Pages {
    MedalsPage,
    LeaderboardPage,
    SlatesPage,
    PortalPage,
    PearlsPage,
    PowerBlockPage
  };  // as they hang in the template

  void Open(CleanLevelLoader::StageNames place, std::vector<MedalResult> medals, int score, const OnExit& onScreenExit);
  void InitPearls(const SaveGame::LevelGenerationData& before, int pearls);
  void OnEndMedalsSequence();
  void OnSkipButtonPressed() { pageController->ChangePage(pageController->PageCount() - 1, false); }
  void OnPageSwitch(int page);
  void FlyScoreCard();

  void Exit(UIEndOfRunExitType exitType);
  void OnClose() override;

  Ref<UIPageController> pageController;
  Ref<UIPageMedals> pageMedals;
  Ref<UILeaderboardsPage> pageLeaderboards;
  Ref<UIPageStorySlates> pageStorySlates;
  std::vector<Ref<UIPagePearlProgress>> pearlPages;
  std::vector<Ref<UIScreenTitle>> placeTitles;  // of the pages that bear the name of the place
  Ref<Object> storyExits;                       // below the slates, which are the last page of a stage
  Ref<UILeaderboardScoreCard> flyingCard;       // on the page of the leaderboard

  bool isStoryLevel = false, hasFlown = false, hasExited = false;
  int leaderboardScore = 0;
  std::optional<ReviewSystem> reviewSystem;  // after a run that the player can be proud of
  OnExit onExit;
};

}  // namespace VexaUI
