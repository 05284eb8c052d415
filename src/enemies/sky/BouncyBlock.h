#pragma once
#include "enemies/RidingEnemy.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/StateMachine.h"
#include "objects/Buoyancy.h"
#include "objects/TileTrackMover.h"

class BouncyBlockSlot;

/// A harmless block that she pushes about by bouncing on it. Without a track it hovers, and slides aside; on a track it
/// rolls along it. Near a free socket it goes in, pays out, and may release the next block of a chain from its socket.
class BouncyBlock : public RidingEnemy<BaseEnemy, TileTrackMover> {
 public:
  struct States;

  void Describe(Fields& fields) override;
  void OnMainCharacterBouncedOff() override;

  // For rooms; the first owner stays
  void StayInSocket() { reappearOnMainCharacterSpawn = false; }  // in her further lives, too
  bool IsSlottingOrSlotted() const;
  void SetOnStartedSlottingMethod(Callback<void(BouncyBlock&)> method) { Keep(onStartedSlottingMethod, method); }
  void SetOnFinishedSlottingMethod(Callback<void(BouncyBlock&)> method) { Keep(onFinishedSlottingMethod, method); }

 protected:
  void OnCreate() override;
  void OnLateStep() override;
  void OnMainCharacterSpawn() override;

 private:
  void CreateStates() override;
  bool IsWaiting() const override;
  void Begin() override;

  void Keep(Callback<void(BouncyBlock&)>& kept, const Callback<void(BouncyBlock&)>& method);
  void Play(const std::string& clip);  // of its kind, flying or rolling
  void ShowParts(bool shown);          // all but the body
  Vector3 PositionOnTrack(float share) const { return path.EvaluatePositionAtTileTrack(*tileTrack, share); }
  void ReturnToStart();

  bool reappearOnMainCharacterSpawn = true;
  Collision::CollideAgainst bodyCollideAgainst = Collision::CollideAgainst::Tiles;
  Curve pushAnimationCurve;    // strength, over seconds since a bounce
  Curve bounceDirectionCurve;  // how far sideways it goes, over how far off centre she has hit it, 0 to 1
  bool accelerateDownhill = true;
  float highestRise = 1000;  // over its start, so that it stays within her reach
  Ref<BouncyBlockSlot> startBouncyBlockSlot;
  Ref<BouncyBlock> nextTriggerBouncyBlock;

  Ref<SpriteAnimator> body, gear, propeller;
  int startOrder = 0;
  Buoyancy bobbing{0, 0.025f, 1.04f, 1.56f};
  bool hasBeenBouncedOn = false, hasBegun = false;
  Callback<void(BouncyBlock&)> onStartedSlottingMethod, onFinishedSlottingMethod;
  Hidden<States> states;
};
