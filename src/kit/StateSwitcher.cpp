#include "kit/StateSwitcher.h"

#include "engine/maths/Random.h"
#include "kit/GameTime.h"
#include "kit/Logging.h"

namespace {

constexpr float intoSlot = 0.01f;  // resets land just behind the start of a slot, clear of rounding

void ReportImpossible(int number) { Logging::LogError("should never get here: " + std::to_string(number)); }

}  // namespace

void StateSwitcher::Slot::RandomizeStateDuration() {
  stateDuration = stateDurationBase + Random::Value() * stateDurationRandomization;
}

// Setting up

void StateSwitcher::Initialize(ISwitchable& driven, std::vector<Slot> timetable, int iStartSlot, int loopTo,
                               bool looping) {
  if (!SetUp(driven, std::move(timetable), timeOffset, loopTo, looping)) return;
  Reset(iStartSlot);
}

void StateSwitcher::Initialize(ISwitchable& driven, std::vector<Slot> timetable, float offset, int loopTo,
                               bool startSwitching, bool looping) {
  if (!SetUp(driven, std::move(timetable), offset, loopTo, looping) || slots.empty()) return;
  if (!startSwitching) return Pause();
  int slot = FindCurrentSlot();
  if (!switchable->CanSwitchState(At(slot).iState, false)) return;
  iActiveSlot = slot;
  SwitchToSlot(slot, offset == 0);
}

bool StateSwitcher::SetUp(ISwitchable& driven, std::vector<Slot> timetable, float offset, int loopTo, bool looping) {
  if (isInitialized) {
    Logging::LogError("already initialized");
    return false;
  }
  isInitialized = true;
  ClearInternalState();
  switchable = &driven;
  slots = std::move(timetable);
  enableLooping = looping;
  timeOffset = offset;
  if (offset < 0) Logging::LogWarning("negative time offset probably doesn't work as expected");
  if (slots.empty()) return true;
  stateLoopTime = FindStateLoopTime(slots);
  iLoopToSlot = loopTo;
  skipTimeLoopToSlot = FindSlotStartTime(slots, loopTo);
  return true;
}

void StateSwitcher::ClearInternalState() {
  resetTimeOffset = catchupTimeOffset = 0;
  isPaused = pauseUntilTimeCatchUp = false;
  iActiveSlot = -1;
  pausedLocalTime = pauseUntilTime = unset;
}

// Times

float StateSwitcher::RawTime() const { return GameTime::time + timeOffset + resetTimeOffset + catchupTimeOffset; }

float StateSwitcher::CurrentLoopTimeIgnorePaused() const {
  float raw = RawTime(), loop = stateLoopTime - skipTimeLoopToSlot;
  if ((raw >= 0 && raw < stateLoopTime) || loop <= 0) return raw;
  float inLoop = raw - skipTimeLoopToSlot;
  constexpr float beforeEnd = 0.0001f;
  return skipTimeLoopToSlot + (enableLooping ? engine::Repeat(inLoop, loop) : std::min(inLoop, loop - beforeEnd));
}

float StateSwitcher::CurrentStateTimeNormalized() const {
  float duration = CurrentStateDuration();
  return duration > 0 ? Clamp01(CurrentStateTime() / duration) : 1;
}

float StateSwitcher::FindSlotStartTime(const std::vector<Slot>& slots, int slot) {
  if (slot >= static_cast<int>(slots.size())) {
    ReportImpossible(slot);
    return -1;
  }
  float start = 0;
  for (int i = 0; i < slot; ++i) start += slots[static_cast<size_t>(i)].stateDuration;
  return start;
}

float StateSwitcher::FindStateLoopTime(const std::vector<Slot>& slots, int first) {
  float time = 0;
  for (size_t i = static_cast<size_t>(first); i < slots.size(); ++i) time += slots[i].stateDuration;
  return time;
}

float StateSwitcher::GetStateDurationForSlotWithId(int iState) const {
  for (const Slot& slot : slots)
    if (slot.iState == iState) return slot.stateDuration;
  ReportImpossible(iState);
  return -1;
}

int StateSwitcher::FindCurrentSlot() const {
  float time = CurrentLoopTime(), end = 0;
  for (int i = 0; i < Count(); ++i)
    if ((end += At(i).stateDuration) > time) return i;
  Logging::LogError("should never get here.  looking for time: " + std::to_string(time) +
                    " total loop time: " + std::to_string(stateLoopTime));
  return Count() - 1;
}

bool StateSwitcher::IsSlotFinished(int slot) const {
  if (!IsSlot(slot)) return true;
  float passed = CurrentLoopTimeIgnorePaused() - FindSlotStartTime(slots, slot);
  return passed < 0 || passed >= At(slot).stateDuration;
}

float StateSwitcher::CalculateResetTimeOffset(int slot, float extraTimeOffset) const {
  return FindSlotStartTime(slots, slot) - timeOffset - GameTime::time - catchupTimeOffset + extraTimeOffset + intoSlot;
}

// Switching

void StateSwitcher::Update() {
  if (!isInitialized) return Logging::LogError("not initialized");
  timeOffset += slotSwitchTimeScale * GameTime::deltaTime;
  if (pauseUntilTime > 0 && GameTime::time >= pauseUntilTime) Unpause(pauseUntilTimeCatchUp);
  if (slots.empty() || isPaused || iActiveSlot < 0) return;
  WorkOffCatchup();

  int slot = FindCurrentSlot();
  if (slot == iActiveSlot) return;
  if (switchable->CanSwitchState(At(slot).iState, slot < iActiveSlot)) {
    iActiveSlot = slot;
    SwitchToSlot(slot, true);
  } else {
    resetTimeOffset = CalculateResetTimeOffset(slot, 0);  // waits at its start
  }
}

void StateSwitcher::WorkOffCatchup() {
  constexpr float rate = 0.5f;
  catchupTimeOffset = engine::MoveTowards(catchupTimeOffset, 0, rate * GameTime::deltaTime);
}

void StateSwitcher::SwitchToSlot(int slot, bool atStart) {
  if (At(slot).IsDurationRandomized()) {
    slots[static_cast<size_t>(slot)].RandomizeStateDuration();
    stateLoopTime = FindStateLoopTime(slots);
    if (slot < iLoopToSlot) skipTimeLoopToSlot = FindSlotStartTime(slots, iLoopToSlot);
    resetTimeOffset = CalculateResetTimeOffset(slot, 0);
  }
  lastSwitchedToSlotStart = atStart;
  switchable->SwitchState(At(slot).iState);
}

void StateSwitcher::Reset(int slot, float extraTimeOffset) {
  if (!IsSlot(slot)) return ReportImpossible(slot);
  ClearInternalState();
  iActiveSlot = slot;
  resetTimeOffset = CalculateResetTimeOffset(slot, extraTimeOffset);
  SwitchToSlot(slot, extraTimeOffset == 0);
}

void StateSwitcher::ResetToCurrentTime() {
  if (slots.empty()) return;
  ClearInternalState();
  int slot = FindCurrentSlot();
  Reset(slot, CurrentLoopTime() - FindSlotStartTime(slots, slot));
}

// Pausing

void StateSwitcher::Pause(float untilTime, bool untilTimeCatchUp) {
  if (untilTime >= 0) {
    pauseUntilTime = untilTime;
    pauseUntilTimeCatchUp = untilTimeCatchUp;
  }
  if (isPaused) return;
  pausedLocalTime = CurrentLoopTimeIgnorePaused();
  isPaused = true;
}

void StateSwitcher::Unpause(bool catchup, int iContinueFromStateSlot) {
  if (!isPaused) return Logging::LogError("not paused");
  isPaused = pauseUntilTimeCatchUp = false;
  pauseUntilTime = unset;
  if (iContinueFromStateSlot >= 0) pausedLocalTime = FindSlotStartTime(slots, iContinueFromStateSlot);
  if (catchup) {
    StartCatchingUp();
  } else {
    catchupTimeOffset = 0;
    resetTimeOffset = pausedLocalTime - (GameTime::time + timeOffset);
  }
  pausedLocalTime = unset;
}

// Goes on where it stood, and takes the shorter way round the loop back into phase.
void StateSwitcher::StartCatchingUp() {
  float now = CurrentLoopTimeIgnorePaused();
  bool isInIntro = pausedLocalTime < skipTimeLoopToSlot;
  if (isInIntro) resetTimeOffset = now - (GameTime::time + timeOffset + catchupTimeOffset);
  float loop = stateLoopTime - skipTimeLoopToSlot;
  float offset = pausedLocalTime - now, otherOffset = offset < 0 ? offset + loop : offset - loop;
  bool isShorter = std::abs(offset + catchupTimeOffset) < std::abs(otherOffset + catchupTimeOffset);
  catchupTimeOffset += isShorter || isInIntro ? offset : otherOffset;
}
