#include "challenges/rooms/ChallengeRoom_12.h"

#include "audio/AudioPlayer.h"
#include "challenges/rooms/SeamThread.h"
#include "kit/GameTime.h"
#include "kit/MiscMethods.h"
#include "objects/FallingWall.h"
#include "pickups/TriggerPickup.h"

using VexaUI::TakenScreen;

ChallengeRoom_12::ChallengeRoom_12()
    : ChallengeRoom({.slate = RedcoinCollectedSlateIds::Stage1_2, .musicOutWhenWon = 1, .musicOutWhenLost = 4}) {}

void ChallengeRoom_12::Wave::Describe(Fields& fields) {
  MEMBERS(fields, startWaitTime, endWaitTime, timeSlotLength, progressTrackerStepTime, progressTrackerRestartTime,
          slots);
}

void ChallengeRoom_12::Slot::Describe(Fields& fields) {
  MEMBERS(fields, gameObject, timeSlot, tilePosition);
  fields("parameter1", parameters.parameter1)("parameter2", parameters.parameter2)("parameter3", parameters.parameter3);
}

void ChallengeRoom_12::Describe(Fields& fields) {
  ChallengeRoom::Describe(fields);
  MEMBERS(fields, iStartWave, waves);
}

void ChallengeRoom_12::OnCreate() {
  ChallengeRoom::OnCreate();
  triggerExitPickup = object().Get<TriggerPickup>("triggerExit");
  triggerExitPickup->SetOnPickedUpMethod({this, [this](BasePickup&, Side) { Leave(); }});
  iActiveWave = waves.size();
}

void ChallengeRoom_12::OnFirstRun() {
  ChallengeRoom::OnFirstRun();
  ShowThreads(HasBeenCompleted());
}

void ChallengeRoom_12::ShowThreads(bool areSewn) const {
  for (SeamThread* thread : object().AllBelow<SeamThread>()) thread->Show(areSewn);
}

void ChallengeRoom_12::OnStep() {
  if (!IsWaveRunning() || !StepWave(waves[iActiveWave])) return;
  StartWave(iActiveWave + 1);
  if (!IsWaveRunning()) StartRoutine(Reward());
}

void ChallengeRoom_12::Enter() {
  auto first = static_cast<size_t>(iStartWave);
  if (first >= waves.size()) return Logging::LogError(object().name + " has no wave to begin with");
  Begin();
  screen.Take(TakenScreen::RunClock | TakenScreen::Counters);  // these would hide the lamps below the ceiling
  ShowThreads(false);
  StartWave(first);
}

// The waves

void ChallengeRoom_12::StartWave(size_t i) {
  iActiveWave = i;
  waveCallTime = GameTime::time;
  hasSteppedProgressTracker = hasRestartedProgressTracker = false;
  if (IsWaveRunning())
    for (Slot& slot : waves[i].slots) slot.hasBeenActivated = false;
}

bool ChallengeRoom_12::StepWave(Wave& wave) {
  float sinceCall = GameTime::time - waveCallTime, passed = sinceCall - wave.startWaitTime;
  if (wave.progressTrackerRestartTime >= 0 && sinceCall > wave.progressTrackerRestartTime &&
      !std::exchange(hasRestartedProgressTracker, true))
    RestartTrackers();
  bool needsStep = wave.progressTrackerStepTime >= 0 && !hasSteppedProgressTracker;
  if (needsStep && sinceCall >= wave.progressTrackerStepTime) {
    UnlockNextCorner();
    hasSteppedProgressTracker = true;
    needsStep = false;
  }
  if (passed <= 0) return false;
  bool isOver = passed >= wave.endWaitTime && !needsStep;
  for (Slot& slot : wave.slots) {
    if (slot.timeSlot * wave.timeSlotLength > passed)
      isOver = false;
    else if (!std::exchange(slot.hasBeenActivated, true) && slot.gameObject) {
      slot.gameObject->Send("ChallengeRoomActivate", slot.parameters);
      AudioPlayer::roomSeamEyelet.Play();
    }
  }
  return isOver;
}

// How it ends

void ChallengeRoom_12::OnMainCharacterDie() {
  if (IsWaveRunning()) return ChallengeRoom::OnMainCharacterDie();
  if (!screen.IsHolding()) return;
  screen.GiveBack();  // she has won: the coin waits for her
  fallingWall->Contract();
}

void ChallengeRoom_12::OnLost() {
  ShowThreads(HasBeenCompleted());
  iActiveWave = waves.size();
}

Routine ChallengeRoom_12::Reward() {
  constexpr float untilCoin = 2;
  ShowConfetti();
  CalmDown();
  co_await MiscMethods::Wait(untilCoin);
  if (screen.IsHolding()) screen.Take(TakenScreen::quiet);
  SpawnRedcoin();
}

void ChallengeRoom_12::OnComplete() {
  screen.Take(TakenScreen::RunClock);
  fallingWall->Contract();
  triggerExitPickup->Arm();
  hasFinishedChallenge = true;
}

void ChallengeRoom_12::Leave() {
  if (!std::exchange(hasFinishedChallenge, false)) return;
  fallingWall->Expand();
  screen.GiveBack();
}
