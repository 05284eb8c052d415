#pragma once
#include "engine/sprites/SpriteAnimator.h"
#include "engine/sprites/TextMesh.h"
#include "kit/StateMachine.h"
#include "pickups/TriggerPickup.h"
#include "stage/CurrentGameData.h"

/// A sign at the entrance of a floor. The floor counts as soon as she passes: the sign shows its number, and on every
/// sixth floor it first drops a chest.
///
/// Its static side keeps count for the run: how many floors there were, and how long those with a clock took.
class FloorNumber : public Component {
 public:
  struct States;
  using MedalTimes = CurrentGameData::MedalTimes;

  // The floors as they are built
  static void Initialise(const MedalTimes& medalTimes, bool isTimed);  // the first one; she is in it already
  static void OnNewSectionGenerate(const MedalTimes& medalTimes, bool isTimed);
  static void Clear();

  static int TriggeredCount();
  static int FloorNumberDisplay() { return TriggeredCount() + 1; }
  static bool CanGetTime();
  static float GetTime();  // spent on floors with a clock, seconds

  float FindProximityVolume() const;

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  void CountFloor() const;
  void SetFloorNumber(int number);
  void ShowFlash() const;
  void DropChest() const;

  Ref<engine::TextMesh> textMeshWide, textMeshNarrow;  // for one digit and for two
  Ref<SpriteAnimator> textFrame;
  Ref<TriggerPickup> triggerPickup;
  int floorNumber = 0;
  Hidden<States> states;
};
