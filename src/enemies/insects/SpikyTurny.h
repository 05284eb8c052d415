#pragma once
#include "collision/AdvanceAroundCorners.h"
#include "enemies/BounceableEnemy.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/StateMachine.h"
#include "kit/StateSwitcher.h"

class SpikyTurnyCocoon;

/// The caterpillar. It crawls along floors, walls and ceilings, and turns back where they end, or goes on round the
/// corner. Now and then it curls up and rolls at the heroine. From a ceiling it drops on her as she passes below, lies
/// stunned for a while, and crawls on. It may wait for its zone, in a cocoon if it has one. One bounce kills it.
class SpikyTurny : public BounceableEnemy {
 public:
  struct States;
  enum class StateNames { Walking, RollingAttack };

  void Describe(Fields& fields) override;

  void DropFromCocoon(Vector3 position);
  /// For level designers: false when it starts just where two tiles meet.
  bool IsStartPositionOk() const;
  float FindSpinAttackLoopVolume() const;

  void OnMainCharacterBouncedOff() override;
  void OnSpriteRequestBoundsUpdate(Sprite& sprite, const Box& newBounds) override;
  void OnPlaceChunk(const ChunkPlacement& chunk) override;

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnLateStep() override;
  void OnFloorBumped() override;

  bool IsDying() const override;
  void Die() override;
  void Respawn() override;
  void DisappearAfterMainCharacterReachedSafeAreaIfNeeded() override;

 private:
  bool FindFloor();
  void ResetToStart();
  Vector3 CalculateLookingInDirection() const;
  Vector3 CalculateSpawnDustCenter() const;  // a little behind it
  void ShowSpawnDust() const;

  // What it crawls on
  bool GoesRight() const { return crawler.GetState().isMovingClockwise; }  // as it sees it, its feet on the ground
  Vector3 Up() const { return crawler.GetState().floorSide.Inverted().ToVector(); }  // away from that
  void StayOnFloor(float above = 0);
  void StandOn(Vector3 point, const AdvanceAroundCorners::State& floor);
  void GoToEdge();  // of what it is on, where it is heading
  /// How it would go on from here. A changed direction or floor side tells what is in its way.
  AdvanceAroundCorners::State LookAhead(float distance, bool clockwise) const;
  bool IsBlocked(float distance, bool clockwise) const;
  bool LeavesLimits(float distance) const;
  bool IsSheClockwise() const;
  /// A named point of the present clip and frame, as its picture is now turned and mirrored.
  Vector3 PointOf(const char* name) const;
  float FootTravel(int frame) const;

  // It lets go above her
  bool IsSheBelow();
  bool IsDislodgeNeeded();
  void RememberHerSide();

  bool startMovingClockwise = true;
  float velocity = 1;  // a factor
  bool dontTurnCorners = true, canDislodge = true;
  std::vector<StateSlot<StateNames>> stateSlots;
  float timeOffset = 0;
  Curve rollingAttackVelocity;  // a factor, over the share of the attack
  float rollAttackAwayChance = 0, recoverAwayChance = 0.2f;
  Collision::CollideAgainst spritePhysicsCollideAgainst = Collision::CollideAgainst::TilesAndSprites;
  bool useMovementLimits = false;
  Box movementLimits{{}, {3, 3, 0}};  // relative to where it starts
  bool centeredActionAreaElementBounds = false;
  Ref<SpikyTurnyCocoon> insideCocoon;

  Ref<SpriteAnimator> animator;
  AdvanceAroundCorners crawler;
  AdvanceAroundCorners::State start;
  bool hasFloor = false, wasRightOfHer = false;
  StateSwitcher stateSwitcher;
  Hidden<States> states;
};
