#include "ui/menu/UIInGameMenu.h"

#include "audio/AudioManager.h"
#include "engine/localisation/Localisation.h"
#include "hub/StageInfos.h"
#include "services/DravonManager.h"
#include "services/SaveGame.h"
#include "services/SaveGameManager.h"
#include "stage/CleanLevelLoader.h"
#include "ui/pages/UIPopup.h"
#include "ui/pages/UIScreenRoot.h"
#include "ui/play/UIGearButton.h"

namespace VexaUI {

using enum CleanLevelLoader::StageNames;
using GameServices::SaveGameManager::SaveIfRequested;

// In the order of its pages and tabs
enum : int { LeaderboardsPage, AchievementsPage, StartPage, SystemSettingsPage, MedalsInfoPage, PageCount };

UIInGameMenu* UIInGameMenu::Instance() { return UIScreenRoot::Only<UIInGameMenu>("inGameMenu"); }

void UIInGameMenu::Describe(Fields& fields) {
  UIScreen::Describe(fields);
  MEMBERS(fields, pageController, navigationBar);
  fields.Operation("OnReplayButtonPressed", &UIInGameMenu::OnReplayButtonPressed);
  fields.Operation("OnHomeButtonPressed", &UIInGameMenu::OnHomeButtonPressed);
}

void UIInGameMenu::OnCreate() {
  UIScreen::OnCreate();
  engine::Localisation::onChanged.Add({this, &UIInGameMenu::OnLanguageChanged});
}

void UIInGameMenu::OnOpen() {
  SaveIfRequested();
  screen.Take(TakenScreen::RunClock);
  AudioManager::FadeVolumeGameplay(1, AudioManager::Levels().pauseFadeOutVol, 0.3f, 0.3f);
  DravonManager::ShowMenu();
  UIGearButton::UpdateButtonAnchor(true);
  UIMenuPage::Place(pageController->object().Require<engine::Element>());
  ChoosePages();
  UIPopupInfo::TellOfSaving();
}

void UIInGameMenu::OnClose() {
  SaveIfRequested();
  DravonManager::HideMenu();
  UIGearButton::UpdateButtonAnchor(false);
  AudioManager::FadeVolumeGameplay(AudioManager::Levels().pauseFadeOutVol, 1, 0.3f, 0.3f);
  screen.GiveBack();
}

/// Chooses the pages: before the first stage is finished there is nothing to compare, and no medals are won in the
/// hall.
void UIInGameMenu::ChoosePages() {
  bool knowsOthers = SaveGame::IsStageStateCompleted(S1_1);
  bool hasMedals = StageInfos::HasStageInfo(CleanLevelLoader::CurrentStageName());
  int before = 0;
  for (int i = 0; i < PageCount; ++i) {
    Object* place = pageController->PageAt(i);
    auto* page = place->GetBelow<UIMenuPage>(Inactive::Include);
    bool isThere = page && (i > AchievementsPage || knowsOthers) && (i != MedalsInfoPage || hasMedals);
    pageController->SetPageActive(i, isThere);
    navigationBar->SetToggleInteractable(i, isThere);
    if (isThere) page->Init();
    if (i < StartPage) before += isThere;
  }
  pageController->ChangePage(before, true, false);
  navigationBar->SetToggleOn(before, true, false);
}

/// Each language writes figures in its own way.
void UIInGameMenu::OnLanguageChanged() const {
  if (!IsOpen()) return;
  for (UIMenuPage* page : pageController->object().AllBelow<UIMenuPage>()) page->Init();
}

void UIInGameMenu::OnReplayButtonPressed() {
  if (auto* question = UIPopupChoice::Instance())
    question->OpenScreen("menu/again", "menu/runIsLost", "menu/again", "menu/stay", true, true,
                         {this, &UIInGameMenu::OnConfirmReplayButtonPressed});
}

void UIInGameMenu::OnHomeButtonPressed() {
  if (auto* question = UIPopupChoice::Instance())
    question->OpenScreen("menu/home", "menu/runIsLost", "menu/home", "menu/stay", true, true,
                         {this, &UIInGameMenu::OnConfirmHomeButtonPressed});
}

void UIInGameMenu::OnConfirmReplayButtonPressed() {
  DravonManager::HideMenu();
  UIScreenRoot::Leave({this, [] {
                         auto owner = CleanLevelLoader::CurrentStageOwner();
                         CleanLevelLoader::LoadLevelAfterCleaning(
                             owner == None ? CleanLevelLoader::CurrentStageName() : owner, false, true);
                       }});
}

void UIInGameMenu::OnConfirmHomeButtonPressed() {
  DravonManager::HideMenu();
  UIScreenRoot::Leave({this, [] { CleanLevelLoader::LoadLevelAfterCleaning(S1_0, false, true); }});
}

}  // namespace VexaUI
