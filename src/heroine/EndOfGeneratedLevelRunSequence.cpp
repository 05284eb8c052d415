#include "heroine/EndOfGeneratedLevelRunSequence.h"

#include "audio/AudioManager.h"
#include "engine/time/Time.h"
#include "kit/Logging.h"
#include "ui/UIEndOfRun.h"
#include "ui/UIGearButton.h"

using Sequence = MainCharacterMove::EndOfGeneratedLevelRunSequence;

void Sequence::Start() {
  state = States::ShowingResults;
  startTime = engine::Time::Now();
  AudioManager::FadeVolumeGameplay(1, 0, 0.3f, 0.6f, false, 0);
  VexaUI::UIGearButton::SetButtonState(VexaUI::UIGearButtonState::Hidden);
  UNBUILT();  // the generator shows the results
}

void Sequence::Update() {
  constexpr float pause = 0.5f;
  if (state != States::ShowingResults || engine::Time::Now() - startTime <= pause) return;
  state = States::GeneratingLevel;
  UNBUILT();  // the generator begins
}

void Sequence::OnEndOfRunScreenExit(VexaUI::UIEndOfRunExitType exitType) {
  if (exitType != VexaUI::UIEndOfRunExitType::Replay) return;  // the scene is left
  if (state != States::GeneratingLevel) return Logging::LogError("should be in generating level state");
  UNBUILT();  // she goes to the top of the new level, or waits above it until it is finished
  state = States::Stopped;
}
