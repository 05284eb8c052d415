#include "hub/rooms/ElevatorToEndlessPowerUpTrigger.h"

#include "camera/CameraFollow.h"
#include "pickups/TriggerPickup.h"
#include "services/GameSettings.h"
#include "services/SaveGameManager.h"
#include "stage/MainLoop.h"

using GameServices::GameSettings;
using VexaUI::TakenScreen;

struct ElevatorToEndlessPowerUpTrigger::States : StatesOf<States, ElevatorToEndlessPowerUpTrigger> {
  explicit States(ElevatorToEndlessPowerUpTrigger& trigger) : StatesOf(trigger) {
    GameSettings::Instance().HasSeenHubElevatorToEndlessFloorPoweringUp ? Start<TurnedOn>()
    : MainLoop::HubLevelIsEndlessModeElevatorEnabled()                  ? Start<WaitingToTrigger>()
                                                                        : Start<StayTurnedOff>();
  }

  struct WaitingToTrigger : BaseState {
    void begin() override { Thing().elevator->TurnOn(false, false); }
    void update(float) override {
      if (Thing().triggerPickup->HasBeenEntered()) SwitchTo<MovingCamera>();
    }
  };

  struct MovingCamera : BaseState {
    void begin() override {
      Thing().invisibleWallSprite->isIgnored = true;
      Machine().screen.Take(TakenScreen::scene);
      Machine().Show(Thing().elevator->object().Position());
    }
    void update(float) override {
      if (Passed() > showTime) SwitchTo<ElevatorTurningOn>();
    }
  };

  struct ElevatorTurningOn : BaseState {
    void begin() override { Thing().elevator->TurnOn(true, true); }
    void update(float) override {
      constexpr float blinkTime = 1;
      if (Passed() > blinkTime) SwitchTo<MovingCameraBack>();
    }
  };

  struct MovingCameraBack : BaseState {
    void begin() override {
      if (CameraFollow* camera = CameraFollow::Instance()) camera->ShowWayBack(showTime, true);
    }
    void update(float) override {
      constexpr float settleTime = 0.1f;
      if (Passed() <= showTime + settleTime) return;
      if (CameraFollow* camera = CameraFollow::Instance()) camera->StopShowingPoint();
      Machine().screen.GiveBack();
      GameSettings::Instance().HasSeenHubElevatorToEndlessFloorPoweringUp = true;
      GameSettings::Save();
      GameServices::SaveGameManager::SaveIfRequested();
      SwitchTo<TurnedOn>();
    }
  };

  struct TurnedOn : BaseState {
    void begin() override {
      Thing().elevator->TurnOn(true, false);
      Thing().invisibleWallSprite->isIgnored = true;
    }
  };

  struct StayTurnedOff : BaseState {
    void begin() override {
      Thing().elevator->TurnOn(false, false);
      Thing().invisibleWallSprite->isIgnored = true;
    }
  };

 private:
  static constexpr float showTime = 1;

  void Show(Vector3 point) const {
    if (CameraFollow* camera = CameraFollow::Instance()) camera->ShowRawPoint(point, showTime, true, true);
  }

  TakenScreen screen;
};

void ElevatorToEndlessPowerUpTrigger::OnCreate() {
  triggerPickup = &object().Require<TriggerPickup>();
  invisibleWallSprite = object().Get<Sprite>("invisibleWall");
}

void ElevatorToEndlessPowerUpTrigger::OnFirstRun() { states.Make(*this); }
void ElevatorToEndlessPowerUpTrigger::OnLateStep() { states->Update(); }
