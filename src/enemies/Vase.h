#pragma once
#include "collision/SurfaceSeat.h"
#include "enemies/BaseEnemy.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/StateMachine.h"
#include "objects/TileTrackMover.h"

/// A pot that breaks when she bounces on it, and may call the next one of a chain. It stands on the ground, or flies
/// along a track.
class Vase : public BaseEnemy, public TileTrackMover {
 public:
  struct States;
  enum class MoveBehaviours { Standing, Flying };

  Vase() : TileTrackMover(static_cast<Sprite&>(*this)) {}

  void Describe(Fields& fields) override;
  void OnMainCharacterBouncedOff() override;
  void Respawn();  // appears, whole

  void OnPlaceChunk(const ChunkPlacement& chunk) override;
  bool OnPlaceSectionChunks(const SectionPlacement& section) override;

 protected:
  void OnCreate() override;
  void OnFirstRun() override { SwitchOffUnusedTrigger(); }
  void OnLateStep() override;
  void OnMainCharacterSpawn() override;

 private:
  void CreateStates() override;
  void Begin() override { Respawn(); }
  void Settle();
  void FollowTrack();
  void Hide();
  void ShowSmoke() const;
  bool IsBroken() const;

  MoveBehaviours moveBehaviour = MoveBehaviours::Flying;
  bool reappearOnMainCharacterRespawn = true;
  Ref<Vase> nextAppearVase;  // called when this one breaks

  float tileTrackPathTimeOffset = 0;  // seconds
  float tileTrackMoveVelocity = 1;
  bool keepSync = true;  // with all others of its kind; else its way begins when it appears

  Ref<SpriteAnimator> animator;
  SurfaceSeat seat;
  bool isSettled = false, hasAppearedNextVase = false;
  float flightStart = 0, lastShare = 0;
  Hidden<States> states;
};
