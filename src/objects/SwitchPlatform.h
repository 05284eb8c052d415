#pragma once
#include "collision/GenericSprite.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/StateMachine.h"
#include "objects/TileTrackMover.h"

/// A platform that blinks off and on by its timetable, and may ride a track meanwhile. It may wait, passable, for its
/// zone "triggerAppear" or for the platform before it.
class SwitchPlatform : public GenericSprite, public TileTrackMover {
 public:
  struct States;
  enum class StateNames { SlotIn, SlotOut };

  SwitchPlatform() : TileTrackMover(static_cast<Sprite&>(*this)) {}

  void Describe(Fields& fields) override;

  void BeginAnew();

 protected:
  void OnCreate() override;
  void OnLateStep() override;

 private:
  void CreateStates() override;
  bool IsWaiting() const override;
  void Begin() override { stateSwitcher.Reset(0); }

  bool reappearOnMainCharacterRespawn = true;
  Ref<SwitchPlatform> nextSwitchPlatform;  // starts when she stands on this one
  std::vector<StateSlot<StateNames>> stateSlots;

  Ref<SpriteAnimator> sprite;
  StateSwitcher stateSwitcher;
  Hidden<States> states;
};
