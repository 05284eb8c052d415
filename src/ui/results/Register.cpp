#include "ui/boards/UIAchievementNotification.h"
#include "ui/boards/UIAchievements.h"
#include "ui/boards/UILeaderboards.h"
#include "ui/boards/UIPageAchievementsInfo.h"
#include "ui/boards/UIPageLeaderboardsInfo.h"
#include "ui/boards/UIPageMedalsInfo.h"
#include "ui/results/UIEndOfRun.h"
#include "ui/results/UIPopupSlateCollected.h"

void RegisterResults() {
  using namespace VexaUI;
  Register<UIScoreLabel>();
  Register<UIAnimatedScoreLabel>();

  Register<UIEndOfRun>();
  Register<UIPageMedals>();
  Register<UIMedal>();
  Register<UIMedalsTargets>();
  Register<UIPageStorySlates>();
  Register<UISlate>();
  Register<UIPopupSlateCollected>();
  Register<UIPagePortal>();
  Register<UIPagePearls>();
  Register<UIPagePowerBlock>();

  Register<UILeaderboards>();
  Register<UILeaderboardsPage>();
  Register<UILeaderboardList>();
  Register<UILeaderboardCard>();
  Register<UILeaderboardScoreCard>();

  Register<UIAchievements>();
  Register<UIAchievementDetails>();
  Register<UIAchievementCard>();
  Register<UIAchievementNotification>();

  Register<UIPageMedalsInfo>();
  Register<UIPageLeaderboardsInfo>();
  Register<UILeaderboardInfoCard>();
  Register<UIPageAchievementsInfo>();
}
