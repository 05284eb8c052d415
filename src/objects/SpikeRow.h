#pragma once
#include "collision/GenericSprite.h"
#include "kit/StateMachine.h"
#include "pickups/TriggerPickup.h"

/// A zone that tells a spike row how to drop when the heroine enters it.
class SpikeRowTrigger : public Component {
 public:
  void Describe(Fields& fields) override;

  float dropToHeight = 0;             // in the world
  int sfxIndex = -1;                  // of the impacts, the deepest last
  bool dropContinueAdvancing = true;  // else it stops there
};

/// A long spiked beam above the heroine as she descends. Each of its zones drops it to a given height, from which it
/// creeps on after her.
class SpikeRow : public GenericSprite {
 public:
  struct States;

  void Describe(Fields& fields) override;

  void BeginAnew();

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnLateStep() override;

 private:
  void OnZoneEntered(const BasePickup& zone);
  void SetHurting(bool hurts);
  void HurtFrom(float time) { hurtingTime = time; }
  void ShowPuff(Vector3 place) const;
  void ShowDust(Vector3 place) const;
  Vector3 RandomPlace(float lowest, float highest) const;  // across its width, heights above its lower edge
  Vector3 RandomEnd(float lowest, float highest) const;    // the same, at its left or right end

  Curve dropFallingVelocity;  // seconds to speed; below 0 it falls
  std::vector<Ref<TriggerPickup>> triggerPickups;

  Vector3 startPosition;
  float hurtingTime = -1;  // game time from which it hurts again; -1: nothing is due
  Hidden<States> states;
};
