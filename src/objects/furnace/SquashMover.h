#pragma once
#include "kit/StateMachine.h"
#include "objects/TileTrackMover.h"

/// The common base of a squash block and a group of them. By its timetable it appears at the start of its track, moves
/// along it, stops at its end and vanishes; if the path is not a closed loop, it begins again at its start. Whoever
/// stands where it jumps to dies. It may wait for its zone "trigger" or for the one before it.
class SquashMover : public TileTrackMover {
 public:
  struct States;
  enum class TriggerBehaviours { Continuous, Triggered, TriggeredExternally };  // as those of all movers
  enum class StateNames { Idle, Appear, Disappear, Stop };

  void BeginAnew();

 protected:
  using TileTrackMover::TileTrackMover;

  void Describe(Fields& fields);
  void CreateSquashMover();
  void Update();
  bool IsMoving() const;

  virtual void Show(StateNames look) = 0;  // solid but for `Disappear`
  virtual void KillMainCharacter() const = 0;
  virtual void OnMoved(float share) {}  // of the ride's time; it drops back when the ride begins again
  virtual void OnTriggered() {}

 private:
  void CreateStates() override;
  bool IsWaiting() const override;
  void Begin() override;
  void PlaceAt(float share);
  void JumpTo(float share);

  TriggerBehaviours authoredTriggerBehaviour = TriggerBehaviours::Continuous;
  std::vector<StateSlot<StateNames>> stateSlots;  // none: something else moves it
  bool stateSwitcherLoop = true;

  StateSwitcher stateSwitcher;
  Hidden<States> states;
};
