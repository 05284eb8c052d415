#include "heroine/EndOfGeneratedLevelRunSequence.h"

#include "audio/AudioManager.h"
#include "engine/time/Time.h"
#include "kit/Logging.h"
#include "levelgen/BaseLevelGenerator.h"
#include "stage/CurrentGameData.h"
#include "stage/MainLoop.h"
#include "ui/results/UIEndOfRun.h"

using Sequence = MainCharacterMove::EndOfGeneratedLevelRunSequence;

static BaseLevelGenerator* Generator() {
  return MainLoop::Instance() ? MainLoop::Instance()->BaseLevelGenerator() : nullptr;
}

void Sequence::Start() {
  state = States::ShowingResults;
  startTime = engine::Time::Now();
  AudioManager::FadeVolumeGameplay(1, 0, 0.3f, 0.6f, false, 0);
  screen.Take(VexaUI::TakenScreen::Gear);
  if (BaseLevelGenerator* generator = Generator()) generator->OnEndRun(CurrentGameData::Pearls());
}

void Sequence::Update() {
  constexpr float pause = 0.5f;
  if (state != States::ShowingResults || engine::Time::Now() - startTime <= pause) return;
  state = States::GeneratingLevel;
  if (BaseLevelGenerator* generator = Generator()) generator->Generate();
}

void Sequence::OnEndOfRunScreenExit(VexaUI::UIEndOfRunExitType exitType) {
  if (exitType != VexaUI::UIEndOfRunExitType::Replay) return;  // the scene is left
  if (state != States::GeneratingLevel) return Logging::LogError("should be in generating level state");
  state = States::Stopped;
  screen.GiveBack();
  BaseLevelGenerator* generator = Generator();
  if (!generator) return;
  if (generator->HasFinishedRunning() && generator->GenerationResult())
    generator->TeleportToTopOfNewLevelOnGenerationComplete();
  else
    generator->TeleportToOffLevelBetweenFloorChunksWhileLevelIsGenerating(false);
}
