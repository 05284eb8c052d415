#pragma once
#include "collision/SurfaceSeat.h"
#include "collision/TileTrackPath.h"
#include "enemies/BaseEnemy.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/StateMachine.h"

class TriggerPickup;

/// A pot that breaks when she bounces on it, and may call the next one of a chain. It stands on the ground, or flies
/// along a track.
class Vase : public BaseEnemy, public ITileTrackEdited {
 public:
  struct States;
  enum class MoveBehaviours { Standing, Flying };
  enum class TriggerBehaviours { IgnoreTrigger, AppearOnTrigger, TriggeredExternally };

  void Describe(Fields& fields) override;
  void OnMainCharacterBouncedOff() override;
  void Respawn();  // appears, whole

  const TileTrackPath& TrackPath() const override { return path; }
  void OnPlaceChunk(const ChunkPlacement& chunk) override;
  bool OnPlaceSectionChunks(const SectionPlacement& section) override;

 protected:
  void OnCreate() override;
  void OnFirstRun() override { SwitchOffUnusedTrigger(); }
  void OnLateStep() override;
  void OnMainCharacterSpawn() override;

 private:
  void SwitchOffUnusedTrigger();
  void Settle();
  void FollowTrack();
  Vector3 PlaceOnTrack(float& share) const;
  void Hide();
  bool IsBroken() const;
  void ShowAppearingSmoke() const;

  MoveBehaviours moveBehaviour = MoveBehaviours::Flying;
  TriggerBehaviours triggerBehaviour = TriggerBehaviours::IgnoreTrigger;
  bool reappearOnMainCharacterRespawn = true;
  Ref<Vase> nextAppearVase;  // called when this one breaks

  TileTrackPath path;
  TileTrackPlacement placement;
  Curve pathTraversalCurve;
  float tileTrackPathTimeOffset = 0;  // seconds
  float tileTrackMoveVelocity = 1;
  bool keepSync = true;  // with all others of its kind; else its way begins when it appears

  Ref<SpriteAnimator> animator;
  Ref<TriggerPickup> triggerZone;
  std::unique_ptr<TileTrack> tileTrack;
  SurfaceSeat seat;
  bool isSettled = false, hasTriggered = false, hasAppearedNextVase = false;
  float flightStart = 0, lastShare = 0;
  Hidden<States> states;
};
