#pragma once
#include "collision/PushingLiquidStream.h"
#include "heroine/HeroineStates.h"

/// She is in a stream of liquid, or on it.
struct MainCharacterMove::States::Swimming : BaseState {
  Families Family() const override { return Families::Swimming; }
  bool LandsOnSlopes() const override { return false; }
  void restart() override { ForgetArguments(), begin(); }
  void end(StateType) override { Machine().RestartHasTurnedAround(); }
  void OnTileCollision(const BoxAgainstTileCollisionInfo& info) override;
  void OnSpriteCollision(const BoxAgainstSpriteCollisionInfo& info) override;

  Ref<Sprite> streamSprite;  // the stream may go while she is in it

 protected:
  PushingLiquidStream* Stream() const { return streamSprite ? streamSprite->ParentPushingLiquidStream() : nullptr; }
  float PushForce() const { return streamSprite ? Stream()->PushForce() : 0; }
  virtual void AfterCollision(Side touchedFace, bool hasSolidBottom) = 0;
};

/// Pushed up or down by the stream.
struct MainCharacterMove::States::InsidePushingLiquidStream : Swimming {
  static constexpr float MaxVelocityY = 2, MinVelocityYBounceOffStream = 1;

  bool FallsByGravity() const override { return PushForce() <= 0; }
  void Initialize(Ref<Sprite> stream) { streamSprite = stream; }
  void begin() override;
  void update(float deltaTime) override;
  void OnEnteredPushingLiquidStream(Sprite&, Side) override;
  void OnLeftPushingLiquidStream(Sprite& streamSprite, Side leftSide) override;

 protected:
  void AfterCollision(Side touchedFace, bool hasSolidBottom) override;

 private:
  bool IsIntersectingRisingLiquidStream() const;

  float startedTouchingCeilingTime = -1;
};

/// Floating on top of a jet.
struct MainCharacterMove::States::OnUpwardsPushingLiquidStreamLip : Swimming {
  enum class Steps { WaitingToStartDip, Dipping, StuckToLip };

  bool FallsByGravity() const override { return step == Steps::WaitingToStartDip; }
  void Initialize(Ref<Sprite> stream, Steps firstStep);
  void begin() override;
  void update(float deltaTime) override;
  void OnEnteredPushingLiquidStream(Sprite&, Side) override {}
  void OnLeftPushingLiquidStream(Sprite& streamSprite, Side leftSide) override;

  static bool ShouldSwitchToInsidePushingLiquidStream(const Sprite& streamSprite, const States& states);

  Steps step = Steps::WaitingToStartDip;
  float startedDipTime = -100, dipScaleY = 0;

 protected:
  void AfterCollision(Side touchedFace, bool hasSolidBottom) override;
};

/// Thrown into the air by a jet. Her speed follows a curve.
struct MainCharacterMove::States::LeapOffStream : AirborneState {
  bool FallsByGravity() const override { return false; }
  bool CanBounceOffSpikes() const override { return true; }
  Trails Trail() const override;  // until she slows down
  void update(float deltaTime) override;
  void end(StateType) override;
  void OnEnteredPushingLiquidStream(Sprite& streamSprite, Side enteredSide) override;

 protected:
  virtual const Curve& Velocity() const = 0;
  void Leap(float time, float scaleRise);
  void Follow();
  void Animate();

  bool isFalling = false;

 private:
  bool isTurning = false;
  float bounceTime = 1, curveScaleRise = 1;
};

/// She leaves a jet with enough speed.
struct MainCharacterMove::States::BouncingOffUpwardsPushingLiquidStream : LeapOffStream {
  void begin() override;

 protected:
  const Curve& Velocity() const override { return She().curves.bouncingOffUpwardsPushingLiquidStreamVelocity; }
};

/// Thrown off a jet that bursts.
struct MainCharacterMove::States::BurstingOffUpwardsPushingLiquidStream : LeapOffStream {
  void Initialize(Ref<Sprite> stream);
  void begin() override { Play("bounceHighOffBouncyFlower"); }
  void restart() override;
  void OnEnteredPushingLiquidStream(Sprite& newStreamSprite, Side enteredSide) override;

 protected:
  const Curve& Velocity() const override { return She().curves.burstingOffUpwardsPushingLiquidStreamVelocity; }

 private:
  Ref<Sprite> streamSprite;
};
