#pragma once
#include "collision/GenericSprite.h"
#include "collision/SurfaceSeat.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/StateMachine.h"
#include "kit/StateSwitcher.h"

/// A source below a ceiling, which may move. It lets a drop of the melt fall whenever its timetable says so.
class LavaDropSpawner : public Component {
 public:
  struct States;
  enum class StateNames { Idling, Drop };

  void Describe(Fields& fields) override;

 protected:
  void OnCreate() override;
  void OnLateStep() override;

 private:
  void FindCeiling();

  std::vector<StateSlot<StateNames>> stateSlots;
  float timeOffset = 0;
  bool cachedFloorCollision = false;  // its drops look for their floor once, then fall through all else
  NotifyWhenMovedOptions notifyWhenMovedOption = NotifyWhenMovedOptions::SpritesAndMainCharacter;
  Collision::CollideAgainst collideAgainst = Collision::CollideAgainst::TilesAndSprites;

  SurfaceSeat seat;
  bool hasFoundCeiling = false;
  StateSwitcher stateSwitcher;
  Hidden<States> states;
};

/// A drop of the melt that grows on the ceiling, falls, and bursts on the floor. It hurts only while it falls.
class LavaDrop : public PoolMessageReceiver {
 public:
  struct States;
  struct Settings {  // by its spawner
    SurfaceSeat seat;
    bool cachedFloorCollision = false;
    NotifyWhenMovedOptions notifyWhenMovedOption = NotifyWhenMovedOptions::SpritesAndMainCharacter;
    Collision::CollideAgainst collideAgainst = Collision::CollideAgainst::TilesAndSprites;
  };
  static void Spawn(Vector3 position, const Settings& settings);

  void Describe(Fields& fields) override { MEMBERS(fields, fallVelocity); }

 protected:
  void OnCreate() override;
  void OnLateStep() override;

 private:
  bool Fall(float distance);
  float FindFloor() const;
  Box MakeCollisionBounds() const;

  Curve fallVelocity;  // of 5.4 units a second, over shares of 0.4 s

  Ref<SpriteAnimator> mainSpriteAnimator, secondarySpriteAnimator;  // the drop, and what is left on the ceiling
  Ref<GenericSprite> mainSprite;
  Settings settings;
  Vector3 startPosition;
  float floorHeight = 0;  // found in advance
  Hidden<States> states;
};
