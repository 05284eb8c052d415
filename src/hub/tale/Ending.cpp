#include "hub/tale/Ending.h"

#include "audio/CutsceneAudio.h"
#include "engine/animation/Animator.h"
#include "services/SaveGame.h"
#include "stage/CleanLevelLoader.h"
#include "stage/EmptyScene.h"
#include "stage/Goal.h"
#include "ui/play/UICutsceneBorders.h"
#include "ui/play/UIGearButton.h"

using VexaUI::TakenScreen, VexaUI::UICutsceneBorders, VexaUI::UIGearButton;

void Ending::Describe(Fields& fields) {
  MEMBERS(fields, animator);
  fields.Operation("Finish", &Ending::Finish);
}

void Ending::OnFirstRun() {
  wasSeen = SaveGame::IsStageStateCompleted(CleanLevelLoader::CurrentStageName());
  screen.Take(TakenScreen::Gear | TakenScreen::Counters | (wasSeen ? +TakenScreen::Borders : 0u));
  if (wasSeen) UIGearButton::OnSkipButtonPressed().Add({this, &Ending::Finish});
}

void Ending::OnStep() {
  if (hasBegun || EmptyScene::IsVisible()) return;
  hasBegun = true;
  animator->SetEnabled(true);
  if (!wasSeen) return;
  UICutsceneBorders::AllowFastForward(true);
  UIGearButton::SetButtonState(VexaUI::UIGearButtonState::Skip);
}

void Ending::Finish() {
  constexpr float fadeTime = 3;
  if (std::exchange(isOver, true)) return;
  UIGearButton::SetButtonState(VexaUI::UIGearButtonState::None);
  for (auto* sound : engine::Scenes::All<CutsceneAudio>()) sound->FadeOut(fadeTime);
  if (Goal* goal = Goal::Instance()) goal->SimulateTriggeredGoal();
}
