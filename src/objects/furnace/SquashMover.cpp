#include "objects/furnace/SquashMover.h"

#include "kit/GameTime.h"

struct SquashMover::States : StatesOf<States, SquashMover>, ISwitchable {
  explicit States(SquashMover& mover) : StatesOf(mover) { Start<WaitingToTrigger>(); }

  void SwitchState(int iState) override {
    switch (static_cast<StateNames>(iState)) {
      case StateNames::Idle: return SwitchTo<Moving>();
      case StateNames::Appear: return SwitchTo<Appearing>();
      case StateNames::Disappear: return SwitchTo<Disappearing>();
      case StateNames::Stop: return SwitchTo<Stopped>();
    }
  }
  bool CanSwitchState(int, bool) override { return true; }

  struct WaitingToTrigger : BaseState {
    void begin() override {
      Thing().offsetStartTime = GameTime::time;
      Thing().PlaceAt(0);
      Thing().Snap();
      Thing().Show(StateNames::Idle);
    }
    void end(StateType) override { Thing().offsetStartTime = GameTime::time; }
  };

  struct Appearing : BaseState {
    void begin() override {
      Thing().JumpTo(0);
      Thing().Show(StateNames::Appear);
    }
  };

  struct Moving : BaseState {
    void begin() override {
      Thing().PlaceAt(0);
      Thing().KillMainCharacter();
      Thing().Show(StateNames::Idle);
      last = Share();
    }
    void update(float) override {
      float share = Share();
      bool beginsAgain = share < std::exchange(last, share) && !Thing().ClosesTrack();
      beginsAgain ? Thing().JumpTo(share) : Thing().PlaceAt(share);
      Thing().OnMoved(share);
    }

   private:
    float Share() const { return Thing().stateSwitcher.CurrentStateTimeNormalized(); }
    float last = 0;
  };

  struct Stopped : BaseState {
    void begin() override {
      Thing().PlaceAt(1);
      Thing().Show(StateNames::Stop);
    }
  };

  struct Disappearing : BaseState {
    void begin() override {
      Thing().PlaceAt(1);
      Thing().Show(StateNames::Disappear);
    }
  };
};

void SquashMover::Describe(Fields& fields) {
  DescribeTrack(fields);
  fields("triggerBehaviour", authoredTriggerBehaviour);
  MEMBERS(fields, stateSlots, stateSwitcherLoop);
}

void SquashMover::CreateSquashMover() {
  triggerBehaviour = static_cast<TileTrackMover::TriggerBehaviours>(authoredTriggerBehaviour);
  CreateMover("trigger");
}

void SquashMover::CreateStates() {
  offsetStartTime = GameTime::time;
  states.Make(*this);
  stateSwitcher = {};
  if (authoredTriggerBehaviour == TriggerBehaviours::Continuous && !stateSlots.empty())
    stateSwitcher.Initialize(*states, MakeSlots(stateSlots), timeOffset, 0, stateSwitcherLoop, true);
}

void SquashMover::Update() {
  if (!states) return;
  if (authoredTriggerBehaviour == TriggerBehaviours::Triggered && IsWaiting() && IsSheInZone()) Begin();
  states->Update();
  if (!IsWaiting()) stateSwitcher.Update();
}

bool SquashMover::IsMoving() const { return states && states->Is<States::Moving>(); }

bool SquashMover::IsWaiting() const { return states && states->Is<States::WaitingToTrigger>(); }

/// Starts with its first slot, whatever the clock says.
void SquashMover::Begin() {
  offsetStartTime = GameTime::time;
  stateSwitcher = {};
  if (!stateSlots.empty()) stateSwitcher.Initialize(*states, MakeSlots(stateSlots), 0, 0, stateSwitcherLoop);
  OnTriggered();
}

void SquashMover::BeginAnew() {
  if (states && ArmTrigger() && !IsWaiting()) states->SwitchTo<States::WaitingToTrigger>();
}

void SquashMover::PlaceAt(float share) {
  if (tileTrack) self.object().SetPosition(CalculatePosition(share));
}

void SquashMover::JumpTo(float share) {
  PlaceAt(share);
  Snap();
  KillMainCharacter();
}
