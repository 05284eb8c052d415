#pragma once
#include "enemies/BounceableEnemy.h"
#include "enemies/insects/BeetleDungBall.h"
#include "engine/graphics/Unseen.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/Leg.h"
#include "kit/StateSwitcher.h"

class SpriteTrail;

/// A beetle that one bounce kills. Its behaviour follows from its content:
/// - with `jumpPositions` it hops from point to point, there and back, in step with all others of its timetable;
/// - with `DungRolling`, the purple one rolls a ball and throws it, along those points if it has any;
/// - otherwise it is on its own: it hops by curves, turns to her, and dashes when she stands right in front of it.
class Beetle : public BounceableEnemy, public engine::Unseen {
 public:
  struct States;
  enum class MoveBehaviours { StartRight, StartLeft, ChaseMainCharacter, DungRolling };
  enum class StateNames {
    Idling,
    JumpingWithPhysics,
    JumpingBetweenPoints,
    DungRolling,
    DungWaiting,
    Appearing,
    Disappearing
  };

  void Describe(Fields& fields) override;
  void OnPlaceChunk(const ChunkPlacement& chunk) override;
  void Mark(engine::Marks& marks) const override {
    if (useMovementLimits && states) marks.Outline(movementLimits);
  }
  bool OnPlaceSectionChunks(const SectionPlacement& section) override;

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnLateStep() override;
  void OnMainCharacterPostSpawn() override;

  bool IsDying() const override;
  void Die() override;
  void Respawn() override;
  void DisappearAfterMainCharacterReachedSafeAreaIfNeeded() override;

 private:
  bool IsManagingOwnStates() const { return jumpPositions.empty() && moveBehaviour != MoveBehaviours::DungRolling; }
  bool IsMirrored() const { return animator->ShownOn().flipX; }
  void Mirror(bool mirrored) { animator->ShownOn().flipX = mirrored; }
  float Facing() const { return IsMirrored() ? -1.0f : 1.0f; }
  void Play(std::string_view clip, float seconds = 0);  // in its colour
  bool IsPlaying() const { return animator->IsPlaying(); }
  float Volume() const;

  // Its moves
  Box MakeCollisionBounds() const { return {object().Position() + collisionBoundsOffset, {1.2f, 0.6f, boundsDepth}}; }
  bool Move(Side side, float distance);
  void StickToFloor();
  bool IsOnGround() const;
  void ComeBack();
  Leg Hop(int slot) const;  // slot 0 is none
  Vector3 StartPosition() const;
  void ShowLandedFx(bool shakesCamera) const;

  // Its balls
  void ThrowDungBall();
  Vector3 FootPosition() const;

  MoveBehaviours moveBehaviour = MoveBehaviours::StartRight;
  std::vector<StateSlot<StateNames>> stateSlots;
  int loopToSlotIndex = 0;
  float globalTimeOffset = 0;
  bool keepSync = true;  // with all others of equal timetables
  Collision::CollideAgainst bodyCollideAgainst = Collision::CollideAgainst::TilesAndSprites;
  Vector3 collisionBoundsOffset{0, -0.15f, 0};
  bool useMovementLimits = false;
  Box movementLimits{{}, {3, 3, 0}};  // relative to where it starts
  bool centeredActionAreaElementBounds = false;

  // From point to point
  std::vector<Vector2> jumpPositions, jumpLocalPositions;  // on the ground: in a stage; in a piece, relative to it
  Vector2 jumpPositionExtraOffset;
  // Shares of distance and height, over that of the flight
  Curve jumpPositionXAnimationCurve, jumpPositionYAnimationCurve;
  float extraJumpHeight = 0, jumpRestTimePercent = 0.36f;  // the share of its slot that it rests after landing
  int jumpCountUntilDisappear = -1;

  // On its own
  Curve jumpVelocityXAnimationCurve, jumpVelocityYAnimationCurve;  // over seconds
  float jumpVelocityXScale = 1, jumpVelocityYScale = 1, jumpVelocityYAnimationCurveStartFallTime = 0.7f;
  bool isDashEnabled = true;
  Curve dashVelocityAnimationCurve;  // over seconds
  float dashVelocityScale = 1;
  Curve walkingBackAnimationCurve;

  // Its balls
  Collision::CollideAgainst dungCollideAgainst = Collision::CollideAgainst::TilesAndSprites;
  bool dungUseCurvePhysics = false;
  float dungLifetime = 10;  // seconds
  int dungBadBounceCount = 1;
  Vector2 dungPhysicsShootVelocity{0.5f, 0.5f};
  bool dungBounceUnderShootFloor = true;  // for ledges: it falls through the floor below its feet

  Ref<SpriteAnimator> animator;
  Ref<SpriteTrail> spriteTrail;
  Vector3 startPosition;
  int jumpCount = 0;  // in this life
  std::vector<Ref<BaseBouncyRock>> dungBallsSpawned;
  StateSwitcher stateSwitcher;
  Hidden<States> states;
};
