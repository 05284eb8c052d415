#include "hub/portals/SubLevelPortalManager.h"

#include "hub/portals/LevelPortal.h"
#include "services/GameSettings.h"

using GameServices::GameSettings;
using VexaUI::TakenScreen;

struct SubLevelPortalManager::States : StatesOf<States, SubLevelPortalManager> {
  explicit States(SubLevelPortalManager& manager) : StatesOf(manager) { Start<Idling>(); }

  struct Idling : BaseState {};

  struct WaitingToAppear : BaseState {
    void begin() override { Thing().subLevel.levelPortal->SwitchToWaitingToAppear(Thing().subLevel.IsComplete()); }
  };

  struct WalkingOut : BaseState {
    void begin() override {
      if (Thing().onlyEnableExitFromSecretLevel) Thing().onlyEnableExitFromSecretLevel->SetActive(true);
      if (Thing().disableExitFromSecretLevel) Thing().disableExitFromSecretLevel->SetActive(false);
      Thing().subLevel.levelPortal->StartMainCharacterTeleportingFromLevelSequence(Thing().subLevel.IsComplete());
      screen.Take(TakenScreen::scene | TakenScreen::RunClock);
    }
    void update(float) override {
      if (!Thing().subLevel.levelPortal->IsMainCharacterTeleportingFromLevel()) SwitchTo<Idling>();
    }
    void end(StateType) override { screen.GiveBack(); }

   private:
    TakenScreen screen;
  };
};

void SubLevelPortalManager::Describe(Fields& fields) {
  subLevel.Describe(fields);
  MEMBERS(fields, onlyEnableExitFromSecretLevel, disableExitFromSecretLevel,
          hasSeenChallengeRoomEntranceCompletingDataSource);
}

void SubLevelPortalManager::OnCreate() {
  if (onlyEnableExitFromSecretLevel) onlyEnableExitFromSecretLevel->SetActive(false);
  states.Make(*this);
}

void SubLevelPortalManager::OnFirstRun() {
  ShowSign();
  subLevel.CameFromThere() ? states->SwitchTo<States::WalkingOut>() : states->SwitchTo<States::WaitingToAppear>();
}

void SubLevelPortalManager::OnStep() { states->Update(); }

void SubLevelPortalManager::ShowSign() const {
  if (!subLevel.challengeRoomEntrance) return;
  bool* hasSeen = HasSeenCompleting();
  hasSeen ? subLevel.ShowSign(*hasSeen) : Logging::LogError(object().name + " does not say where it is remembered");
}

bool* SubLevelPortalManager::HasSeenCompleting() const {
  using enum HasSeenChallengeRoomEntranceCompletingDataSource;
  bool isKnown =
      hasSeenChallengeRoomEntranceCompletingDataSource == HasSeenEMChallengeRoomEntranceDragonfly14Completing;
  return isKnown ? &GameSettings::Instance().HasSeenEMChallengeRoomEntranceDragonfly14Completing : nullptr;
}
