#include "hub/portals/SubLevelPortalManager.h"

#include "challenges/rooms/ChallengeRoomEntrance.h"
#include "hub/portals/LevelPortal.h"
#include "services/GameSettings.h"
#include "services/SaveGame.h"

using GameServices::GameSettings;
using VexaUI::TakenScreen;

struct SubLevelPortalManager::States : StatesOf<States, SubLevelPortalManager> {
  explicit States(SubLevelPortalManager& manager) : StatesOf(manager) { Start<Idling>(); }

  struct Idling : BaseState {};

  struct WaitingToAppear : BaseState {
    void begin() override { Thing().levelPortal->SwitchToWaitingToAppear(Thing().IsSubLevelComplete()); }
  };

  struct WalkingOut : BaseState {
    void begin() override {
      if (Thing().onlyEnableExitFromSecretLevel) Thing().onlyEnableExitFromSecretLevel->SetActive(true);
      if (Thing().disableExitFromSecretLevel) Thing().disableExitFromSecretLevel->SetActive(false);
      Thing().levelPortal->StartMainCharacterTeleportingFromLevelSequence(Thing().IsSubLevelComplete());
      screen.Take(TakenScreen::Borders | TakenScreen::Gear | TakenScreen::RunClock | TakenScreen::Steering);
    }
    void update(float) override {
      if (!Thing().levelPortal->IsMainCharacterTeleportingFromLevel()) SwitchTo<Idling>();
    }
    void end(StateType) override { screen.GiveBack(); }

   private:
    TakenScreen screen;
  };
};

void SubLevelPortalManager::Describe(Fields& fields) {
  MEMBERS(fields, levelPortal, redcoinCollectedSlateId, onlyEnableExitFromSecretLevel, disableExitFromSecretLevel);
  MEMBERS(fields, challengeRoomEntrance, hasSeenChallengeRoomEntranceCompletingDataSource);
}

void SubLevelPortalManager::OnCreate() {
  if (onlyEnableExitFromSecretLevel) onlyEnableExitFromSecretLevel->SetActive(false);
  states.Make(*this);
}

void SubLevelPortalManager::OnFirstRun() {
  ShowSign();
  CameFromSubLevel() ? states->SwitchTo<States::WalkingOut>() : states->SwitchTo<States::WaitingToAppear>();
}

void SubLevelPortalManager::OnStep() { states->Update(); }

// She sees it completed once: when she passes, back from there for the first time.
void SubLevelPortalManager::ShowSign() const {
  if (!challengeRoomEntrance || !IsSubLevelComplete()) return;
  bool* hasSeen = HasSeenCompleting();
  if (!hasSeen) return Logging::LogError(object().name + " does not say where it is remembered");
  bool isNew = !std::exchange(*hasSeen, true);
  if (isNew) GameSettings::Save();
  isNew&& CameFromSubLevel() ? challengeRoomEntrance->CompleteOnTrigger() : challengeRoomEntrance->SetComplete();
}

bool* SubLevelPortalManager::HasSeenCompleting() const {
  using enum HasSeenChallengeRoomEntranceCompletingDataSource;
  bool isKnown =
      hasSeenChallengeRoomEntranceCompletingDataSource == HasSeenEMChallengeRoomEntranceDragonfly14Completing;
  return isKnown ? &GameSettings::Instance().HasSeenEMChallengeRoomEntranceDragonfly14Completing : nullptr;
}

bool SubLevelPortalManager::IsSubLevelComplete() const {
  return SaveGame::HasCollectedSlateId(redcoinCollectedSlateId) &&
         SaveGame::IsStageStateCompleted(levelPortal->stageName);
}

bool SubLevelPortalManager::CameFromSubLevel() const {
  return levelPortal->stageName == CleanLevelLoader::PreviousStageNameNotOverridden() &&
         !CleanLevelLoader::QuitFromPreviouStage();
}
