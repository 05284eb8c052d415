#pragma once
#include "collision/GenericSprite.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/StateMachine.h"
#include "objects/Buoyancy.h"
#include "objects/TileTrackMover.h"

/// A platform held up by a propeller. It bobs, sinks a little under her weight, and comes, flies and goes by its
/// timetable. It may wait until she steps on it; or hidden, for its zone "triggerAppear" or the platform before it.
class PropellerPlatform : public GenericSprite, public TileTrackMover {
 public:
  struct States;
  enum class StateNames { Idle, Appear, Disappear };
  enum class MovementBehaviours { Continuous, WaitToSteppedOn };

  PropellerPlatform() : TileTrackMover(static_cast<Sprite&>(*this)) {}

  void Describe(Fields& fields) override;

  void TriggedByCutscene() { triggeredByCutscene = true; }  // it starts as if she had stepped on it
  void BeginAnew();
  float FindLoopVolume() const;

 protected:
  void OnCreate() override;
  void OnLateStep() override;

 private:
  void CreateStates() override;
  bool IsWaiting() const override;
  void Begin() override { Reappear(true); }
  void SetOutWhenSteppedOn();
  void Reappear(bool isTriggeringExternally);
  void PlaceAt(float time);  // of the curve along its track
  float FindProximityVolume() const;

  std::vector<StateSlot<StateNames>> stateSlots;
  MovementBehaviours movementBehaviour = MovementBehaviours::Continuous;
  bool reappearOnMainCharacterRespawn = true;
  bool keepSync = true;           // on reappearing it rejoins its timetable at the current time
  bool stateSwitcherLoop = true;  // the timetable runs from the start
  Buoyancy buoyancy{0.35f, 0.15f, 2, 3};
  float smokeTrailFrequency = 5;  // puffs a second, while it flies along a track
  Ref<PropellerPlatform> nextPropellerPlatform;

  Ref<SpriteAnimator> sprite;
  Ref<Object> smokeTrail;
  bool triggeredByCutscene = false;
  StateSwitcher stateSwitcher;
  Hidden<States> states;
};
