#include "hub/tale/Ending.h"

#include "engine/animation/Animator.h"
#include "services/SaveGame.h"
#include "stage/CleanLevelLoader.h"
#include "stage/EmptyScene.h"
#include "stage/Goal.h"
#include "ui/play/UICutsceneBorders.h"
#include "ui/play/UIGearButton.h"

using VexaUI::TakenScreen, VexaUI::UICutsceneBorders, VexaUI::UIGearButton;

void Ending::OnFirstRun() {
  wasSeen = SaveGame::IsStageStateCompleted(CleanLevelLoader::CurrentStageName());
  screen.Take(TakenScreen::Gear | TakenScreen::Counters | (wasSeen ? TakenScreen::Borders : 0));
  if (wasSeen) UIGearButton::OnSkipButtonPressed().Add({this, &Ending::Skip});
}

void Ending::OnStep() {
  if (hasBegun || EmptyScene::IsVisible()) return;
  hasBegun = true;
  animator->SetEnabled(true);
  if (!wasSeen) return;
  UICutsceneBorders::AllowFastForward(true);
  UIGearButton::SetButtonState(VexaUI::UIGearButtonState::Skip);
}

void Ending::Skip() {
  UIGearButton::SetButtonState(VexaUI::UIGearButtonState::None);
  if (Goal* goal = Goal::Instance()) goal->SimulateTriggeredGoal();
}
