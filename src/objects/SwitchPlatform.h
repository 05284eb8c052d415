#pragma once
#include "collision/GenericSprite.h"
#include "engine/sprites/SpriteAnimator.h"
#include "objects/TileTrackMover.h"

/// A platform that blinks off and on by its timetable, if it likes while it rides a track. It may wait, passable, for
/// its zone "triggerAppear" or for the platform before it.
class SwitchPlatform : public GenericSprite, public TileTrackMover {
 public:
  struct States;
  enum class StateNames { SlotIn, SlotOut };

  SwitchPlatform();
  ~SwitchPlatform() override;

  void Describe(Fields& fields) override;

  bool CanBeTriggeredExternally() const;
  void TriggerExternally();

  static void OnMainCharacterSpawn();

 protected:
  void OnCreate() override;
  void OnFirstRun() override { SwitchOffUnusedTrigger(); }
  void OnLateStep() override;

 private:
  void CreateStates() override;
  void WaitForTrigger();
  void TriggerNext();
  void ShowAppearingSmoke() const;

  bool reappearOnMainCharacterRespawn = true;
  Ref<SwitchPlatform> nextSwitchPlatform;  // starts when she stands on this one
  std::vector<StateSlot<StateNames>> stateSlots;

  Ref<SpriteAnimator> sprite;
  bool hasTriggered = false, hasTriggeredNextSwitchPlatform = false;
  StateSwitcher stateSwitcher;
  std::unique_ptr<States> states;
};
