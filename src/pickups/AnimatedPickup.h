#pragma once
#include "collision/GenericSprite.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/StateMachine.h"
#include "pickups/BasePickup.h"

/// A visible collectable: a pearl, a gem, a chest, a coin. The clips of its sheet show what becomes of it: "idle",
/// "fly", "pickup", "disappear"... It may be kept in the ground, in a chest or hidden, and let out later.
class AnimatedPickup : public BasePickup {
 public:
  struct States;
  enum class PickedUpBehaviours { Disappear, GoToHud };
  enum class Keeps { Ground, Chest, Hiding };

  using FinishedDisappearingMethod = Callback<void(AnimatedPickup&, bool hasBeenPickedUp)>;
  using StartedDisappearingMethod = Callback<void(AnimatedPickup&)>;

  void Describe(Fields& fields) override;

  Box Bounds() const override { return sprite->Bounds(); }
  bool CanBePickedUp() const override;
  GenericSprite& Sprite() const { return *sprite; }
  bool IsBuried() const;
  bool IsInChest() const;
  bool IsHiding() const;

  // A kept pickup can't be picked up, and its life time stands still. It can be taken 0.7 s after it came out.
  void Bury();  // below the floor under it
  void Pullup();
  /// `pickupInsideOffset` is from the chest's place to the lower edge of what is inside.
  void PutInChest(const Object& chest, Vector2 pickupInsideOffset = {});
  void PopFromChest();
  void SetHiding(bool hidden);
  // Claimed by a chest or the ground, which will take it in its first step.
  bool willBePutInChest = false, willBeBuried = false;

  void StartFlying();
  /// Swings to a place and disappears there.
  void SwitchToMovingToPosition(Vector2 startPosition, Vector2 endPosition, float velocity);

  // One owner each; every spawn forgets them.
  void SetStartedDisappearingMethod(StartedDisappearingMethod method);
  void SetFinishedDisappearingMethod(FinishedDisappearingMethod method);
  void ClearFinishedDisappearedMethod();

  void Reset() override;

 protected:
  void OnCreate() override;
  void OnLateStep() override;
  void PlayPickedUpSound() const override;

  virtual bool IsFollowingTileTrack() const { return false; }
  virtual bool IsAutoJumpEnabled() const { return false; }
  virtual bool UsePickupDeathAnimationClip() const { return false; }
  virtual std::string_view IdleAnimationClip() const { return "idle"; }
  virtual std::string_view ShineAnimationClip() const { return "shine"; }

  virtual void OnKept(Keeps keep) {}
  virtual void OnReleased(Keeps keep) {}
  virtual void OnExitedFloorLine() {}  // out of the ground as a whole
  virtual void OnStartedDisappearing() { onStartedDisappearingMethod(*this); }
  virtual void OnFinishedDisappearing() {}

  static constexpr float nowhere = -10000;
  void Rest();  // neither sparkles nor ages
  Ref<SpriteAnimator> animator;

 private:
  void Release(Keeps keep);
  void SinkIntoFloor();
  void ClearFloorLine();
  void GoToChest();
  std::string_view LastClip(bool isFlying) const;

  Vector2 disappearAndPickupAnimationOffset;
  bool adjustFlyingClipSpeed = true;
  bool flickerWhilePickedUp = false;
  PickedUpBehaviours pickedUpBehaviour = PickedUpBehaviours::Disappear;
  // Each over a share of the time, 0 to 1
  Curve movingToPositionCurve = Curve::Line(0, 0, 1, 1);
  Curve pickedUpToHudStopRotatingCurve, spinAndDisappearScaleCurve, spinAndDisappearAlphaCurve,
      spinAndDisappearAnimationFpsCurve;

  Ref<GenericSprite> sprite;
  int startOrder = 0;
  float floorLine = nowhere;  // of the floor that it comes out of
  Ref<Object> chest;
  Vector2 placeInChest;
  float stopSparklingTime = -1;  // game time
  Vector3 lastPosition;
  StartedDisappearingMethod onStartedDisappearingMethod;
  FinishedDisappearingMethod onFinishedDisappearingMethod;
  Hidden<States> states;
};
