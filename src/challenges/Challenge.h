#pragma once
#include "challenges/ChallengeFloorSlots.h"
#include "challenges/ChallengeRules.h"
#include "ui/pages/TakenScreen.h"

namespace ChallengeFloorChallenges {

/// A challenge: the rule that she runs under, and how far she has come with it. One class serves all kinds: every rule
/// has something to take or to leave, a time limit, or both.
///
/// Whatever it takes over while it runs is given back when it ends, even if it ends with its floor.
class Challenge {
 public:
  enum class States {
    Waiting,  // for her, at the start line
    Running,
    Won,  // she has come to the end in time, with all that was asked for
    Paid,
    // Lost
    Hurt,
    Broken,  // during the run: out of time, or she took too much
    TooLittle
  };

  Challenge(DifficultyRanks rank, const SectionStats& stats, Tiers tier, const ChallengeTweaks& tweaks,
            const ChallengeCombo& combo);
  ~Challenge() { Stop(); }

  /// How the machine shows the rule.
  std::array<ChallengeFloorSlots::Stop, ChallengeFloorSlots::slotCount> Stops() const;

  States State() const { return state; }
  bool IsRunning() const { return state == States::Running; }
  bool IsLost() const { return state >= States::Hurt; }
  const ChallengeCombo& Combo() const { return combo; }
  float RunTime() const;  // seconds since the start line

  void Start(Vector2 rescuePlace, bool facingRight);  // where a bubble takes her when she loses
  void Step();
  void Judge();  // she has come to the end
  void OnHurt();
  void GiveUp() { isGivenUp = true; }  // she has turned back
  void OnPaid();

 private:
  bool Counts() const { return combo.playerPearlBehaviour != PlayerPearlBehaviours::Ignore; }
  bool CountsPearls() const;
  bool Avoids() const;
  int CountTaken() const;
  int CountLeft() const;  // still to take, or that she may still take
  int TimeLeft() const;   // whole seconds
  bool IsBroken() const;

  void Break();
  void Stop();
  void Report() const;
  void ShowFigures() const;
  void WarnInTime();

  ChallengeCombo combo;
  Tiers tier;
  float start, end;  // heights of the floor, between which the progress is shown
  int totalTime, totalCount = 0;

  States state = States::Waiting;
  float startTime = 0;  // game time
  int takenBefore = 0;
  bool hasWarned = false, isGivenUp = false;
  VexaUI::TakenScreen screen;
};

}  // namespace ChallengeFloorChallenges
