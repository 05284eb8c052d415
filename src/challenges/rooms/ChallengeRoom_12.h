#pragma once
#include "challenges/rooms/ChallengeRoom.h"

/// The seam, among the spikes. A wall shuts behind her, and waves of spikes wake by a timetable. She wins if she
/// survives the last one.
class ChallengeRoom_12 : public ChallengeRoom {
 public:
  ChallengeRoom_12();
  void Describe(Fields& fields) override;
  void OnMainCharacterDie() override;

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnStep() override;
  void Enter() override;
  void OnLost() override;
  void OnComplete() override;

 private:
  /// One hazard, told to strike.
  struct Slot {
    /// Arguments of "ChallengeRoomActivate", for hazards that want to know more.
    struct MethodParameters {
      float parameter1 = 0, parameter2 = 0, parameter3 = 0;
    };

    Ref<Object> gameObject;
    Vector2 tilePosition;  // a note for authors
    float timeSlot = 0;    // when, in units of the wave's `timeSlotLength`
    MethodParameters parameters;
    bool hasBeenActivated = false;
    void Describe(Fields& fields);
  };
  /// A wave. Times are seconds, -1 for never: those of the tracker since its call, all others since its start.
  struct Wave {
    float startWaitTime = 0, endWaitTime = -1, timeSlotLength = 0.5f;
    float progressTrackerStepTime = -1, progressTrackerRestartTime = -1;
    std::vector<Slot> slots;
    void Describe(Fields& fields);
  };

  void Leave();
  void ShowThreads(bool areSewn) const;
  bool IsWaveRunning() const { return iActiveWave < waves.size(); }
  void StartWave(size_t i);
  bool StepWave(Wave& wave);  // true when it is over
  Routine Reward();

  // Authored
  int iStartWave = 0;
  std::vector<Wave> waves;

  Ref<TriggerPickup> triggerExitPickup;
  size_t iActiveWave = 0;
  float waveCallTime = 0;
  bool hasSteppedProgressTracker = false, hasRestartedProgressTracker = false;  // in this wave
  bool hasFinishedChallenge = false;                                            // and may leave
};
