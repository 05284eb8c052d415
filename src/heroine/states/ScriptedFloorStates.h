#pragma once
#include "heroine/states/FloorStates.h"
#include "scenery/LightSprites.h"

/// Floor states in which she acts by herself and then stands still.
struct MainCharacterMove::States::OnTheFloorStandingYawning : OnTheFloor {
  void begin() override;
  void end(StateType) override { Ground().UnlockPosition(); }

 protected:
  void OnFloor(float deltaTime) override;
};

/// Light falls on her, and after a while she holds the new power-up.
struct MainCharacterMove::States::OnTheFloorReceivingPowerup : OnTheFloor {
  void Expect(Powerups newPowerup, float newWaitTime) { powerup = newPowerup, waitTime = newWaitTime; }
  void begin() override;
  void end(StateType) override;

 protected:
  void OnFloor(float deltaTime) override;

 private:
  float waitTime = 0;
  Powerups powerup = Powerups::Nothing;
  bool hasStartedAnimation = false;
  Ref<TeleportDropLight> teleportDropLight;
};

/// She lies on the floor until somebody brings her round.
struct MainCharacterMove::States::Resucitating : OnTheFloor {
  void StartAnimation();
  void begin() override;
  void end(StateType) override;

  bool leaveFloorLocked = false;  // when it is over

 protected:
  void OnFloor(float deltaTime) override;
  void OnStartFalling() override { Machine().SwitchToFalling(); }

 private:
  bool startedAnimation = false;
};

struct MainCharacterMove::States::OnTheFloorClimbingOnDragonfly : OnTheFloor {
  void begin() override;
  void end(StateType) override { Ground().UnlockPosition(); }

 protected:
  void OnFloor(float deltaTime) override;

 private:
  bool hasPlayedSound = false;
};
