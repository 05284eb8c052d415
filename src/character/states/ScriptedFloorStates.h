#pragma once
#include "camera_fx/LightSprites.h"
#include "character/states/FloorStates.h"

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
  float startTime = 0, waitTime = 0;
  Powerups powerup = Powerups::Nothing;
  bool hasStartedAnimation = false;
  engine::Ref<TeleportDropLight> teleportDropLight;
};

struct MainCharacterMove::States::OnTheFloorClimbingOnDragonfly : OnTheFloor {
  void begin() override;
  void end(StateType) override { Ground().UnlockPosition(); }

 protected:
  void OnFloor(float deltaTime) override;

 private:
  float startTime = 0;
  bool hasPlayedSound = false;
};
