#pragma once
#include "collision/GenericSprite.h"
#include "engine/graphics/ParticleSystem.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/StateMachine.h"
#include "objects/TileTrackMover.h"
#include "pickups/BasePickup.h"

/// A ring that pays when she goes through it: the spawner beside it begins. Touched from the side it only vanishes. It
/// comes and goes by its timetable, and may ride a track, or wait for its zone or for the hoop before it.
class Hoop : public BasePickup, public TileTrackMover {
 public:
  struct States;
  enum class StateNames { Idle, Appear, Disappear };
  enum class SpawnerBehaviours { DontSpawn, SpawnOnce, SpawnMultiple };  // in each of her lives

  Hoop() : TileTrackMover(static_cast<BasePickup&>(*this)) {}

  void Describe(Fields& fields) override;

  Box Bounds() const override { return ring->Bounds(); }
  bool CanBePickedUp() const override { return !ring->isIgnored && BasePickup::CanBePickedUp(); }
  void Pickedup(Side pickupSide, bool pickedUpInstantaneously) override;

  void BeginAnew();  // as soon as she dies

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  void CreateStates() override;
  bool IsWaiting() const override;
  void Begin() override { Reappear(true); }
  void Reappear(bool wasAway);
  bool TakesRewardBack() const;

  void Play(const std::string& clip);
  void MoveTo(float time);  // 0 to 1 of its path
  void ShowSmoke() const;

  bool isHorizontal = true;  // she goes through it up or down
  SpawnerBehaviours spawnerBehaviour = SpawnerBehaviours::SpawnOnce;
  std::vector<StateSlot<StateNames>> stateSlots;
  bool stateSwitcherLoop = true;  // without it the timetable begins with its zone
  bool keepSync = true;           // when it comes back, it keeps step with the others
  bool reappearOnMainCharacterRespawn = true;
  Ref<Hoop> nextHoop;

  Ref<GenericSprite> ring;
  Ref<SpriteAnimator> front, back;
  Ref<engine::ParticleSystem> trail;
  float bobbingTimeOffset = 0, bobbingTimeScale = 1;
  float pickupTime = -1;  // game time of a pass that has not paid yet
  StateSwitcher stateSwitcher;
  Hidden<States> states;
};
