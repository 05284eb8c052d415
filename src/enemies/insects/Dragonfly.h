#pragma once
#include "enemies/BounceableEnemy.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/Leg.h"
#include "kit/StateMachine.h"
#include "kit/StateSwitcher.h"

/// A dragonfly that flies from point to point by its timetable, there and back. It dives at her when she comes near,
/// and stays where the dive ends; or it rushes at her when she is in front of it. One bounce kills it.
class Dragonfly : public BounceableEnemy {
 public:
  struct States;
  enum class MoveBehaviours { DropAttack, AccelerateForward };
  enum class StateNames { Moving, Appearing, Disappearing };

  void Describe(Fields& fields) override;

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnLateStep() override;

  const char* ZoneName() const override { return "appearTrigger"; }
  bool IsDying() const override;
  void Die() override;
  void Respawn() override;

 private:
  bool IsMirrored() const { return animator->ShownOn().flipX; }
  void Mirror(bool mirrored);
  void Face(const Leg& leg) { Mirror(leg.start.x >= leg.end.x); }
  /// It appears during slot 0.
  Leg CurrentLeg() const { return Leg::Find(nodePositions, std::max(0, stateSwitcher.ActiveSlotIndex() - 1)); }
  Leg LastLeg() const;
  bool IsSheAhead() const;
  void ComeBack();

  MoveBehaviours moveBehaviour = MoveBehaviours::AccelerateForward;
  std::vector<Vector2> nodePositions;  // in the world
  std::vector<StateSlot<StateNames>> stateSlots;
  int loopToSlotIndex = 0;
  float globalTimeOffset = 0;
  bool keepSync = true;            // with all others of equal timetables, through all her lives
  Curve dropAttackX, dropAttackY;  // shares of the distance to her

  Ref<SpriteAnimator> animator;
  AwaitedZone attackZone;
  StateSwitcher stateSwitcher;
  Hidden<States> states;
};
