#pragma once
#include "heroine/states/FallingStates.h"
#include "heroine/states/FloorStates.h"
#include "kit/GameTime.h"

// She is knocked about, and cannot be steered until it is over. Nothing in the levels does that to her yet.

struct MainCharacterMove::States::OnTheFloorStunned : OnTheFloor {
  void begin() override;
  void restart() override { startTime = GameTime::time; }
  void end(StateType) override { Ground().UnlockPosition(); }

 protected:
  void OnFloor(float deltaTime) override;
  void OnStartFalling() override { Machine().SwitchToFalling(); }
};

struct MainCharacterMove::States::FallingStunned : FallingBase {
  bool CanBounceOffSpikes() const override { return false; }
  void begin() override;
  void update(float deltaTime) override;
  void end(StateType) override { Ground().UnlockPosition(); }
};

struct MainCharacterMove::States::KnockingBack : BaseState {
  bool FallsByGravity() const override { return false; }
  bool LandsOnSlopes() const override { return false; }
  void Initialize(Vector3 newMoveDirection);
  void begin() override { Physics().Clear(); }
  void update(float deltaTime) override;
  void end(StateType) override { Ground().UnlockPosition(); }

 private:
  Vector3 moveDirection;
};
