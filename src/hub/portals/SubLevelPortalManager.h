#pragma once
#include "hub/portals/SubLevel.h"
#include "kit/StateMachine.h"
#include "ui/pages/TakenScreen.h"

/// Keeps the portal that leads from a stage to its secret one. It rises when she comes near. When she comes back she
/// steps out of it, and the sign above the door tells that the secret has been found.
class SubLevelPortalManager : public Component {
 public:
  struct States;
  /// Which setting remembers that the sign has been completed before her eyes.
  enum class HasSeenChallengeRoomEntranceCompletingDataSource {
    Invalid,
    HasSeenEMChallengeRoomEntranceDragonfly14Completing
  };

  void Describe(Fields& fields) override;

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnStep() override;

 private:
  bool* HasSeenCompleting() const;  // none when it is not authored
  void ShowSign() const;

  // Authored
  SubLevel subLevel;
  Ref<Object> onlyEnableExitFromSecretLevel, disableExitFromSecretLevel;  // when she comes back; may be left out
  HasSeenChallengeRoomEntranceCompletingDataSource hasSeenChallengeRoomEntranceCompletingDataSource =
      HasSeenChallengeRoomEntranceCompletingDataSource::Invalid;

  Hidden<States> states;
};
