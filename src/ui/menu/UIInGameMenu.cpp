#include "ui/menu/UIInGameMenu.h"

#include "stage/CleanLevelLoader.h"
#include "ui/pages/UIScreenRoot.h"

namespace VexaUI {

using enum CleanLevelLoader::StageNames;

UIInGameMenu* UIInGameMenu::Instance() { return UIScreenRoot::Only<UIInGameMenu>("inGameMenu"); }

void UIInGameMenu::Describe(Fields& fields) {
  UIScreen::Describe(fields);
  fields.Operation("OnConfirmReplayButtonPressed", &UIInGameMenu::OnConfirmReplayButtonPressed);
  fields.Operation("OnConfirmHomeButtonPressed", &UIInGameMenu::OnConfirmHomeButtonPressed);
}

void UIInGameMenu::OnConfirmReplayButtonPressed() {
  if (!TakesAnswers()) return;
  UIScreenRoot::Leave({this, [] {
                         auto owner = CleanLevelLoader::CurrentStageOwner();
                         CleanLevelLoader::LoadLevelAfterCleaning(
                             owner == None ? CleanLevelLoader::CurrentStageName() : owner, false, true);
                       }});
}

void UIInGameMenu::OnConfirmHomeButtonPressed() {
  if (!TakesAnswers()) return;
  UIScreenRoot::Leave({this, [] { CleanLevelLoader::LoadLevelAfterCleaning(S1_0, false, true); }});
}

}  // namespace VexaUI
