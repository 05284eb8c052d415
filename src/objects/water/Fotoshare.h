#pragma once
#include "camera/CutsceneZoom.h"
#include "engine/sprites/Sprite.h"
#include "kit/StateMachine.h"
#include "ui/pages/TakenScreen.h"

class BaseSpawner;
class ChallengeRoomEntrance;
class FallingWall;
class FotoshareButton;
class TriggerPickup;

/// Three pillars that chime in the water. When the player has pulled them down, the sleeper rises with the bell, the
/// heroine takes a picture, and gets a red coin as thanks.
class Fotoshare : public Component {
 public:
  struct States;

  void Describe(Fields& fields) override;

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnStep() override;

 private:
  bool HasBeenCompleted() const;
  void LookAround(bool isAllowed) const;
  void Rumble(float least, int mostDust);
  void ReturnCameraToPlayer();
  void SpawnRedcoin();
  void SwitchToFinishedState();

  Vector3 showPoint;  // where the pillars stand
  CutsceneZoom zoom;
  std::vector<Ref<BaseSpawner>> despawnEverythingWhenTriggered, startSpawningWhenFinished;
  bool tutorialPrompt = true;  // a hand shows how, when nothing happens
  Ref<ChallengeRoomEntrance> challengeRoomEntrance;

  Ref<TriggerPickup> triggerPickup;
  std::vector<Ref<engine::Sprite>> statueSteps;
  std::vector<Ref<FotoshareButton>> fotoshareButtons;
  Ref<FallingWall> fallingWall;
  Ref<Object> redcoinSpawnPoint;
  float nextSpawnDustTime = -1;
  VexaUI::TakenScreen screen;
  Hidden<States> states;
};
