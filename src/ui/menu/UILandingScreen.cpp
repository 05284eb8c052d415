#include "ui/menu/UILandingScreen.h"

#include "audio/AudioManager.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "services/DravonManager.h"
#include "services/GameSettings.h"
#include "stage/MainLoop.h"
#include "ui/menu/WayOn.h"
#include "ui/pages/UIPopup.h"
#include "ui/pages/UIPopupCloudSave.h"
#include "ui/play/UIGearButton.h"

namespace VexaUI {

namespace Tweens = engine::Tweens;

void UILandingScreen::Describe(Fields& fields) {
  MEMBERS(fields, uiOverlay, fullScreenOverlay, view, titlePanel);
  MEMBERS(fields, swipeToPlayPanel, swipeProgressObject, skipIntroButton, modeSelectScreen);
  fields.Operation("OnSkipIntroButtonPressed", &UILandingScreen::OnSkipIntroButtonPressed);
  fields.Operation("OnSwipeProgressComplete", &UILandingScreen::OnSwipeProgressComplete);
  fields.Operation("StartStoryMode", &UILandingScreen::StartStoryMode);
  fields.Operation("StartEndlessMode", &UILandingScreen::StartEndlessMode);
}

void UILandingScreen::OnFirstRun() {
  grooveHeight = swipeToPlayPanel->anchoredPosition.y;
  UIGearButton::UpdateButtonAnchor(true);
  DravonManager::ShowMenu();
  Tweens::Fade(*fullScreenOverlay, 0, 1);
  swipeProgressObject->SetActive(false);
  skipIntroButton->SetActive(GameServices::GameSettings::Instance().HasSeenIntroAnimAtLeastOnce);
}

constexpr float glideTime = 2.2f, titleAfter = 0.5f;

/// The view comes down from the sky to her, then the groove rises.
void UILandingScreen::OnStep() {
  constexpr float glide = 46, introTime = 1.1f, riseTime = 1.5f, hidden = 80, swing = 6, swingTime = 4;
  time += engine::Time::Delta();
  auto left = [](float share) { return std::pow(1 - Clamp01(share), 3.0f); };
  view->anchoredPosition.y = std::round(-glide * left(time / glideTime));
  titlePanel->object().Require<engine::CanvasGroup>().alpha = 1 - left((time - titleAfter) / glideTime);
  bool isAsking = UIScreen::IsAnyOpen() || isLeaving;
  if (isIntroAnimationFinished && !isAsking) riseShare = std::min(riseShare + engine::Time::Delta() / riseTime, 1.0f);
  float& y = swipeToPlayPanel->anchoredPosition.y;
  if (isAsking)
    y = std::max(y - hidden * engine::Time::Delta() / 0.25f, -hidden);
  else
    y = grooveHeight - hidden * std::pow(1 - riseShare, 2.0f) +
        swing * (1 - std::cos(time * engine::pi / swingTime)) / 2;
  if (!isIntroAnimationFinished && time > introTime) OnIntroAnimFinished();
  if (!isIntroAnimationFinished || isAsking || UIPopupCloudSave::IsNeeded()) return;
  swipeProgressObject->SetActive(true);
  UIPopupInfo::TellOfSaving();
}

void UILandingScreen::OnSkipIntroButtonPressed() { time = titleAfter + glideTime; }

void UILandingScreen::OnIntroAnimFinished() {
  isIntroAnimationFinished = true;
  skipIntroButton->SetActive(false);
  auto& settings = GameServices::GameSettings::Instance();
  if (std::exchange(settings.HasSeenIntroAnimAtLeastOnce, true)) return;
  GameServices::GameSettings::Save();
}

void UILandingScreen::OnSwipeProgressComplete() {
  swipeProgressObject->SetActive(false);
  DravonManager::HideMenu();
  if (MainLoop::StartHubWhenNotDisplayingGameModeSelectScreenFromLandingScreen()) return StartHub();
  if (!MainLoop::DisplayGameModeSelectScreenFromLandingScreen()) return Leave(WayOn::ToStory());
  modeSelectScreen->OpenScreen();
  Tweens::Fade(*uiOverlay, 0.5f, 0.25f);
}

void UILandingScreen::StartStoryMode() {
  if (modeSelectScreen->TakesAnswers() && !isLeaving) Leave(WayOn::ToStory());
}

void UILandingScreen::StartEndlessMode() {
  if (modeSelectScreen->TakesAnswers() && !isLeaving) Leave(WayOn::ToEndlessFloors());
}

void UILandingScreen::Leave(StageNames stage) {
  isLeaving = true;
  screen.Take(TakenScreen::Gear);
  AudioManager::PlayTouchToPlayAudioClip();
  Tweens::Fade(*fullScreenOverlay, 1, 1).OnComplete({this, [stage] {
                                                       CleanLevelLoader::LoadLevelAfterCleaning(stage);
                                                     }});
}

}  // namespace VexaUI
