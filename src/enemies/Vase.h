#pragma once
#include "collision/SurfaceSeat.h"
#include "effects/FxSprite.h"
#include "enemies/RidingEnemy.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/StateMachine.h"
#include "objects/TileTrackMover.h"

/// A pot that breaks when she bounces on it, and may call the next one of a chain. It stands on the ground, or flies
/// along a track.
class Vase : public RidingEnemy<BaseEnemy, TileTrackMover> {
 public:
  struct States;
  enum class MoveBehaviours { Standing, Flying };

  void Describe(Fields& fields) override;
  void OnMainCharacterBouncedOff() override;
  void Respawn();  // appears, whole

 protected:
  void OnCreate() override;
  void OnLateStep() override;
  void OnMainCharacterSpawn() override;

 private:
  void CreateStates() override;
  void Begin() override { Respawn(); }
  void Settle();
  void FollowTrack();
  void Hide();
  void ShowSmoke() const { FxSprite::ShowSmoke(object().Position(), 0.2f, 1); }
  bool IsBroken() const;

  MoveBehaviours moveBehaviour = MoveBehaviours::Flying;
  bool reappearOnMainCharacterRespawn = true;
  Ref<Vase> nextAppearVase;  // called when this one breaks

  float tileTrackPathTimeOffset = 0;  // seconds
  float tileTrackMoveVelocity = 1;
  bool keepSync = true;  // with all others of its kind; otherwise its ride begins when it appears

  Ref<SpriteAnimator> animator;
  SurfaceSeat seat;
  bool isSettled = false, hasAppearedNextVase = false;
  float flightStart = 0, lastShare = 0;
  Hidden<States> states;
};
