#include "ui/menu/LandingBackgroundController.h"

#include "engine/time/Time.h"
#include "services/SaveGame.h"
#include "stage/CleanLevelLoader.h"

void LandingBackgroundController::Describe(Fields& fields) {
  MEMBERS(fields, moons, castle01, castle02, ground, clouds, vexa, groundLength, cloudLength);
  fields.Operation("OnSwipeProgress", &LandingBackgroundController::OnSwipeProgress);
  fields.Operation("OnSwipeProgressCancel", &LandingBackgroundController::OnSwipeProgressCancel);
  fields.Operation("OnSwipeProgressComplete", &LandingBackgroundController::OnSwipeProgressComplete);
}

void LandingBackgroundController::OnCreate() {
  using enum CleanLevelLoader::StageNames;
  SetStoryProgress(SaveGame::IsStageStateCompleted(AlternativeEnding) ? 3
                   : SaveGame::IsStageStateCompleted(NormalEnding)    ? 2
                   : SaveGame::IsStageStateCompleted(S1_3)            ? 1
                                                                      : 0);
}

void LandingBackgroundController::SetStoryProgress(int progress) {
  for (size_t i = 0; i < moons.size(); ++i) moons[i]->SetActive(static_cast<int>(i) == progress);
  castle01->SetActive(progress < 2);
  castle02->SetActive(progress == 3);
}

void LandingBackgroundController::OnStep() {
  constexpr float runSpeed = 70, cloudSpeed = 3, changeTime = 0.4f, slowDownTime = 2;  // units a second
  float passed = engine::Time::Delta();
  shownHaste = engine::MoveTowards(shownHaste, haste, passed / changeTime);
  firstHaste = std::max(firstHaste - passed / slowDownTime, 0.0f);
  float pace = 0.75f + 1.25f * std::max(shownHaste, firstHaste);
  vexa->SetRate(pace * 20);
  ground->anchoredPosition.x = std::fmod(ground->anchoredPosition.x - runSpeed * pace * passed, groundLength);
  clouds->anchoredPosition.x = std::fmod(clouds->anchoredPosition.x - cloudSpeed * pace * passed, cloudLength);
}
