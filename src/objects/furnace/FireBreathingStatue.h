#pragma once
#include "collision/PlacementNotices.h"
#include "collision/SurfaceSeat.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/StateMachine.h"
#include "kit/StateSwitcher.h"

/// A kettle with a beast's head on either side. By its timetable it charges, and spits a flame to the left, to the
/// right or to both sides. It sits on the surface below its feet, and rides along if that moves.
class FireBreathingStatue : public Component, public INotifiedOnPlaceChunk {
 public:
  struct States;
  enum class StateNames { Idle, ChargeLeft, ChargeRight, ChargeLeftAndRight, ShootLeft, ShootRight, ShootLeftAndRight };

  void Describe(Fields& fields) override;
  void OnPlaceChunk(const ChunkPlacement& chunk) override;

 protected:
  void OnFirstRun() override;
  void OnLateStep() override;

 private:
  void Sit();
  void Shoot(bool isLeft) const;

  std::vector<StateSlot<StateNames>> stateSlots;
  float timeOffset = 0;
  NotifyWhenMovedOptions shotNotifyWhenMovedOption = NotifyWhenMovedOptions::MainCharacterOnly;

  Ref<SpriteAnimator> mainSpriteAnimator;
  SurfaceSeat seat;
  bool hasSatDown = false;
  StateSwitcher stateSwitcher;
  Hidden<States> states;
};
