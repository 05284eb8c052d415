#include "ui/GlobalLocalizationParameters.h"
#include "ui/UIInputCatcher.h"
#include "ui/UILabel.h"
#include "ui/UIRtLAdjustment.h"
#include "ui/UISafeZone.h"
#include "ui/UpdateCanvasScalingToResolution.h"
#include "ui/boards/UIAchievementNotification.h"
#include "ui/boards/UIAchievements.h"
#include "ui/boards/UILeaderboards.h"
#include "ui/boards/UIPageAchievementsInfo.h"
#include "ui/boards/UIPageLeaderboardsInfo.h"
#include "ui/boards/UIPageMedalsInfo.h"
#include "ui/menu/ControlsIllustration.h"
#include "ui/menu/LandingBackgroundController.h"
#include "ui/menu/UIInGameMenu.h"
#include "ui/menu/UILandingScreen.h"
#include "ui/menu/UIPageGameSettings.h"
#include "ui/menu/UIPageSystemSettings.h"
#include "ui/menu/UISettingsScreen.h"
#include "ui/menu/UISplashScreen.h"
#include "ui/menu/UISwipeProgressController.h"
#include "ui/menu/UISwipeToPlayPanel.h"
#include "ui/pages/UIKeyNavigation.h"
#include "ui/pages/UINavigationBar.h"
#include "ui/pages/UIOverlayFx.h"
#include "ui/pages/UIPageController.h"
#include "ui/pages/UIPopup.h"
#include "ui/pages/UIPopupCloudSave.h"
#include "ui/pages/UISaveNotification.h"
#include "ui/pages/UIScreenRoot.h"
#include "ui/pages/UIScreenTitle.h"
#include "ui/pages/UISelectableHandler.h"
#include "ui/pages/UITooltip.h"
#include "ui/pages/UIValueToSprite.h"
#include "ui/play/Hint.h"
#include "ui/play/TutorialHandPoint.h"
#include "ui/play/TutorialHands.h"
#include "ui/play/TutorialPrompt_Hub_Movement.h"
#include "ui/play/UIChallengeFloor.h"
#include "ui/play/UICutsceneBorders.h"
#include "ui/play/UIGameHudStats.h"
#include "ui/play/UIGearButton.h"
#include "ui/play/UIHandPromptSoundController.h"
#include "ui/play/UIHudStat.h"
#include "ui/play/UIObjectiveNotification.h"
#include "ui/play/UITutorialPrompt.h"
#include "ui/results/UIEndOfRun.h"
#include "ui/results/UIPopupSlateCollected.h"
#include "ui/results/UIScoreLabel.h"
#include "ui/stats/MoonCounter.h"
#include "ui/stats/ProgressIcon.h"
#include "ui/stats/StatMedal.h"
#include "ui/tale/BeachLogo.h"
#include "ui/tale/BeachStoryPrompt.h"
#include "ui/tale/CreditsController.h"
#include "ui/tale/GameButton.h"
#include "ui/tale/IntroMessages.h"
#include "ui/tale/MuralControls.h"
#include "ui/tale/Ticker.h"
#include "ui/tale/UICredits.h"
#include "ui/tale/UIGameModePrompt.h"
#include "ui/tale/UIPhotoShare.h"

void RegisterUi() {
  using namespace VexaUI;
  GlobalLocalizationParameters::Register();

  Register<UpdateCanvasScalingToResolution>({.create = 10});
  Register<UISafeZone>();
  Register<UIRtLAdjustment>();
  Register<UILabel>();

  Register<UIScreenRoot>({.create = 20});
  Register<UIScreen>();
  Register<UIScreenTitle>();
  Register<UIOverlayFx>();
  Register<UIPageController>();
  Register<UIPageCountDisplay>();
  Register<UINavigationBar>();
  Register<UISelectableHandler>();
  Register<UIKeyNavigation>();
  Register<UITooltip>();
  Register<UIValueToSprite>();
  Register<UIPopupInfo>();
  Register<UIPopupChoice>();
  Register<UIInputCatcher>();
  Register<UIPopupCloudSave>();
  Register<UISaveNotification>();

  Register<UIInGameMenu>();
  Register<UIPageGameSettings>();
  Register<ControlsIllustration>();
  Register<UIPageSystemSettings>();
  Register<UISettingsScreen>();
  Register<UICutsceneBorders>();
  Register<UIGearButton>();
  Register<UIGameHudStats>();
  Register<UIHudStat>();
  Register<UIChallengeFloor>();
  Register<UIChallengeFloorModifier>();
  Register<UIObjectiveNotification>();
  Register<Hint>({.late = 600});  // when the camera stands
  Register<HintPart>();
  Register<HintZone>();
  Register<UITutorialPrompt>();
  Register<TutorialPrompt>();
  Register<TutorialPrompt_Hub_Movement>();
  Register<TutorialHandDrag>();
  Register<TutorialHandPoint>();
  Register<ShowHandMouse>();
  Register<FingerMark>();
  Register<TutorialHandDragPingPong>();
  Register<UIHandPromptSoundController>();
  Register<UIPhotoShare>();

  Register<UIScoreLabel>();
  Register<UIAnimatedScoreLabel>();
  Register<UIBeachLogo>();
  Register<BeachLogo>();
  Register<BeachStoryPrompt>();
  Register<UICreditsController>();
  Register<UICredits>();
  Register<CreditsController>();
  Register<CreditsShootingStar>();
  Register<GameButton>();
  Register<IntroMessages>();
  Register<MuralControls>();
  Register<Ticker>();
  Register<UIGameModePrompt>();
  Register<MoonCounter>();
  Register<ProgressIcon>();
  Register<ProgressIcons>();
  Register<StatMedal>();
  Register<StatLabel>();

  Register<UISplashScreen>();
  Register<UILandingScreen>();
  Register<LandingBackgroundController>();
  Register<UISwipeProgressController>();
  Register<UISwipeToPlayPanel>();

  Register<UIEndOfRun>();
  Register<UIPageMedals>();
  Register<UIMedal>();
  Register<UIMedalsTargets>();
  Register<UIMedalCharge>();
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
