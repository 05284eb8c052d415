#pragma once
#include "hub/portals/SubLevel.h"
#include "kit/StateMachine.h"
#include "ui/pages/TakenScreen.h"

class ChallengeRoomProgressTracker;
class Confetti;
class FallingWall;
class RisingLiquidStream;
class Spawner;
class TriggerPickup;

/// A room where pearls come up in the dark, one picture after another, and streams lift her to them. Gathering each
/// picture in time opens the wall before the portal to a secret stage. If she fails she is let out, and can't try again
/// before the stage begins anew.
///
/// The spawners of each picture lie below a child: "statestart", then "state0" to "state6".
class BonusRoom_13 : public Component {
 public:
  struct States;

  void Describe(Fields& fields) override;
  void OnMainCharacterSpawn();

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnStep() override;

 private:
  using Picture = std::vector<Ref<Spawner>>;

  void RestartProgressTracker(bool doAnimation);
  void DropStreams(bool skipLeft = false) const;
  void Win();
  void Lose(bool withTracker);
  void WalkOut();
  bool IsHeroineAtEnd() const;

  // Where the exit opens
  Box ExitBounds() const;
  Vector3 ExitShowPoint() const;
  void OpenExit() const;

  // Authored
  std::vector<Ref<RisingLiquidStream>> risingLiquidStreams;  // left, middle, right, and the one that leads out
  SubLevel subLevel;
  Ref<Object> onlyEnableExitFromSecretLevel;  // for players who come back

  std::vector<Picture> pictures;
  Ref<TriggerPickup> startTriggerPickup, endTriggerPickup;
  Ref<FallingWall> fallingWall;
  Ref<Confetti> confetti;
  Ref<ChallengeRoomProgressTracker> challengeRoomProgressTracker;
  bool hasStarted = false, hasBeenSuccessful = false;
  VexaUI::TakenScreen screen;
  Hidden<States> states;
};
