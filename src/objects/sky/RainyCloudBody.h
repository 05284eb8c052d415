#pragma once
#include "collision/CollisionTypes.h"
#include "engine/graphics/ParticleSystem.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/StateMachine.h"
#include "kit/StateSwitcher.h"
#include "pickups/AwaitedZone.h"

class RainyCloudThunder;

/// A cloud that rains, pours and strikes by its timetable. It may wait for a zone below its child "appearTrigger"; a
/// zone below "disappearTrigger" sends it away, and it is there again if she comes back.
class RainyCloudBody : public Component {
 public:
  struct States;
  enum class StateNames { Appear, Idle, Pouring, Thunder, Disappear };

  void Describe(Fields& fields) override;
  bool HasFullyAppeared() const;

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  void HeedZones();
  void StopDrops();
  bool IsStopped(Vector3 drop) const;

  bool usesWater = true;  // else it pours lava
  Collision::CollideAgainst rainCollidesAgainst = Collision::CollideAgainst::Tiles;
  std::vector<StateSlot<StateNames>> stateSlots;
  int loopToStateSlot = 0;
  float timeOffset = 0;

  Ref<Sprite> mainSprite;
  Ref<SpriteAnimator> animator;
  Ref<engine::ParticleSystem> rain;
  Ref<RainyCloudThunder> thunder;
  Ref<Object> spawnPoint;  // of what it pours
  AwaitedZone appearZone, disappearZone;
  bool hasAppeared = false, isSentAway = false;
  StateSwitcher stateSwitcher;
  Hidden<States> states;
};
