#pragma once
#include "collision/GenericSprite.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/StateMachine.h"
#include "objects/Buoyancy.h"
#include "objects/TileTrackMover.h"

/// A small platform that bobs, sinks a little under the heroine, and crumbles when she stays too long. It comes and
/// goes by its timetable, and may ride a track meanwhile. It may wait, hidden, for its zone "triggerAppear" or for the
/// platform before it to crumble.
class CrumblingPlatform : public GenericSprite, public TileTrackMover {
 public:
  struct States;
  enum class StateNames { Idle, Appear, Disappear };

  CrumblingPlatform() : TileTrackMover(static_cast<Sprite&>(*this)) {}

  void Describe(Fields& fields) override;

  void BeginAnew();

 protected:
  void OnCreate() override;
  void OnLateStep() override;

 private:
  void CreateStates() override;
  bool IsWaiting() const override;
  void Begin() override { Reappear(true); }
  void Reappear(bool isTriggeringExternally);
  void Clear();
  void NoticeStanding();
  void PlaceAt(float time);  // of the curve along its track

  std::vector<StateSlot<StateNames>> stateSlots;
  bool reappearOnMainCharacterRespawn = true;
  bool keepSync = true;           // on reappearing it rejoins its timetable at the current time
  bool stateSwitcherLoop = true;  // the timetable runs from the start
  Buoyancy buoyancy{0.35f};
  float standingTimeCrumble = 1.5f;  // seconds without a break
  Ref<CrumblingPlatform> nextCrumblingPlatform;

  Ref<SpriteAnimator> sprite;
  StateSwitcher stateSwitcher;
  Hidden<States> states;
  bool hasBroken = false;
};
