#pragma once
#include <vector>
#include "kit/Platform.h"

/// The interface of anything that a timetable drives, as a rule the `States` of a level object.
class ISwitchable {
 public:
  virtual ~ISwitchable() = default;
  virtual void SwitchState(int iState) = 0;
  /// Refused states are asked for again in every frame. `isAboutToLoop`: the timetable starts over with this one.
  virtual bool CanSwitchState(int iState, bool isAboutToLoop) = 0;
};

/// A timetable of states. Its place is read from the game clock, never counted up, so objects with equal slots and
/// offsets stay in phase. Slots before `iLoopToSlot` are played once.
///
///   stateSwitcher.Initialize(*states, MakeSlots(stateSlots), timeOffset, 0, true, true);
///   stateSwitcher.Update();  // every frame, calls `SwitchState` of the states
class StateSwitcher {
 public:
  struct Slot {
    template <class State>
    Slot(State state, float duration, float randomization = 0)
        : iState(static_cast<int>(state)), stateDurationBase(duration), stateDurationRandomization(randomization) {
      RandomizeStateDuration();
    }
    bool IsDurationRandomized() const { return stateDurationRandomization > 0; }
    void RandomizeStateDuration();

    int iState;
    float stateDuration = 0;  // in use, seconds
    float stateDurationBase, stateDurationRandomization;
  };

  /// Begins at that slot now, whatever the clock says.
  void Initialize(ISwitchable& switchable, std::vector<Slot> slots, int iStartSlot, int iLoopToSlot,
                  bool enableLooping);
  /// Begins where the clock is, or is paused there without `startSwitching`.
  void Initialize(ISwitchable& switchable, std::vector<Slot> slots, float timeOffset, int iLoopToSlot,
                  bool startSwitching, bool enableLooping);
  void Update();

  void Reset(int iSwitchToSlot, float extraTimeOffset = 0);
  void ResetToCurrentTime();  // enters the present slot again, without losing its place in it
  /// For an object that comes back: with `keepSync` it joins all others with equal slots, otherwise it begins anew.
  void Rejoin(bool keepSync) { keepSync ? ResetToCurrentTime() : Reset(0); }
  bool IsOutOfStep() const { return IsPaused() || IsCatchingUp(); }
  void Pause(float pauseUntilTime = -1, bool pauseUntilTimeCatchUp = false);
  /// With `catchup` the timetable then runs faster or slower until it is back in phase.
  void Unpause(bool catchup = false, int iContinueFromStateSlot = -1);
  void SetSlotSwitchTimeScale(float rate) { slotSwitchTimeScale = rate; }  // drift: 0 keeps time with the clock

  int ActiveSlotIndex() const { return iActiveSlot; }  // -1: none
  bool IsLastSlotActive() const { return iActiveSlot == Count() - 1; }
  bool IsPaused() const { return isPaused; }
  bool IsCatchingUp() const { return catchupTimeOffset != 0; }
  bool LastSwitchedToSlotStart() const { return lastSwitchedToSlotStart; }
  bool IsSlotFinished(int slot) const;
  int FindNextSlotIndex(int slot) const { return slot + 1 < Count() ? slot + 1 : iLoopToSlot; }

  // Seconds. While paused, the times stand still.
  float CurrentLoopTime() const { return isPaused ? pausedLocalTime : CurrentLoopTimeIgnorePaused(); }
  float CurrentLoopTimeIgnorePaused() const;
  float CurrentStateTime() const { return CurrentLoopTime() - FindSlotStartTime(slots, iActiveSlot); }
  float CurrentStateTimeNormalized() const;
  float CurrentStateDuration() const { return IsSlot(iActiveSlot) ? At(iActiveSlot).stateDuration : 0; }
  float FullLoopTime() const { return stateLoopTime; }
  float GetStateDurationForSlotWithId(int iState) const;
  static float FindSlotStartTime(const std::vector<Slot>& slots, int slot);
  static float FindStateLoopTime(const std::vector<Slot>& slots, int first = 0);

 private:
  static constexpr float unset = -100;

  int Count() const { return static_cast<int>(slots.size()); }
  bool IsSlot(int slot) const { return slot >= 0 && slot < Count(); }
  const Slot& At(int slot) const { return slots[static_cast<size_t>(slot)]; }
  bool SetUp(ISwitchable& switchable, std::vector<Slot> slots, float timeOffset, int iLoopToSlot, bool enableLooping);
  void ClearInternalState();
  float RawTime() const;
  int FindCurrentSlot() const;
  float CalculateResetTimeOffset(int slot, float extraTimeOffset) const;
  void SwitchToSlot(int slot, bool atStart);
  void WorkOffCatchup();
  void StartCatchingUp();

  ISwitchable* switchable = nullptr;
  std::vector<Slot> slots;
  int iActiveSlot = -1;
  float timeOffset = 0;         // of the owner; drifts with the time scale
  float resetTimeOffset = 0;    // of resets, holds and pauses
  float catchupTimeOffset = 0;  // worked off after a pause
  float stateLoopTime = 0;      // of all slots
  int iLoopToSlot = 0;
  float skipTimeLoopToSlot = 0;  // where that slot starts
  bool lastSwitchedToSlotStart = false;
  bool enableLooping = true;
  bool isPaused = false;
  float pausedLocalTime = unset;
  float pauseUntilTime = unset;
  bool pauseUntilTimeCatchUp = false;
  float slotSwitchTimeScale = 0;
  bool isInitialized = false;
};

/// A line of an authored timetable.
template <class StateNames>
struct StateSlot {
  StateNames stateName{};
  float duration = 0, durationRandomization = 0;  // seconds

  void Describe(Fields& fields) { MEMBERS(fields, stateName, duration, durationRandomization); }
};

template <class StateNames>
std::vector<StateSwitcher::Slot> MakeSlots(const std::vector<StateSlot<StateNames>>& timetable) {
  std::vector<StateSwitcher::Slot> slots;
  for (const auto& line : timetable) slots.emplace_back(line.stateName, line.duration, line.durationRandomization);
  return slots;
}
