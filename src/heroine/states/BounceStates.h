#pragma once
#include "effects/FxSprite.h"
#include "heroine/states/FloorStates.h"

class BouncyFlower;

/// A hop during which her legs whirl, slower and slower. Her speed follows a curve.
struct MainCharacterMove::States::Hop : AirborneState {
  bool FallsByGravity() const override { return false; }
  void begin() override;
  void restart() override;  // the legs whirl on
  void end(StateType) override { ShowBoots(false); }

 protected:
  virtual float VerticalVelocity() const = 0;
  void ShowBoots(bool visible);
  /// Follows the curve; false when that took her to the floor.
  bool Follow(float deltaTime);
  void SpawnSparks(float y, FxSprite::Clips clip) const;

 private:
  float animationSpeed = 1, currentAnimationFrame = 0;
};

/// A hop off the head of an enemy, or off anything else that is bouncy.
struct MainCharacterMove::States::BouncingOffEnemy : Hop {
  bool CanBounceOffSpikes() const override { return true; }
  void Initialize(Ref<Sprite> bouncingOffSprite, const Box& newBounds, bool shouldNotify, bool isUsingBouncyBoots);
  void restart() override;
  void update(float deltaTime) override;

  bool ShouldNotifySpriteBounceOff() const { return Passed() > 0.1f; }
  bool CanStartBouncingOffEnemyAgain() const { return VerticalVelocity() <= 0; }  // past the top of the hop

 protected:
  float VerticalVelocity() const override;

 private:
  bool isUsingBouncyBoots = false;
};

/// Hops in the air with the floaty boots, one for each tap. They are spent after nine and recharge on the floor.
struct MainCharacterMove::States::FloatyBootsBouncing : Hop {
  bool LandsOnSlopes() const override { return false; }
  void begin() override;
  void restart() override;
  void update(float deltaTime) override;

  bool CanStartFloatyBootsBouncing() const;
  void ResetBounceCount();

 protected:
  float VerticalVelocity() const override;
  void OnBumpedIntoCeiling() override;

 private:
  void CountBounce();
  bool HasBouncesLeft() const { return bounceCount <= 8; }

  int bounceCount = 0;  // since she last stood
  float disableBounceUntilTime = -1;
};

/// Waits while the flower under her charges.
struct MainCharacterMove::States::OnBouncyFlower : OnTheFloor {
  void begin() override;
  void end(StateType) override { Ground().UnlockPosition(); }

 protected:
  void OnSettled() override;
};

/// The flight off a bouncy flower: up, and gliding down; after a high bounce she drops in the end.
struct MainCharacterMove::States::BaseBouncingOffBouncyFlower : AirborneState {
  enum class Phases { Bouncing, Falling, AboutToDrop, Dropping };
  struct Flight {
    bool bounceHigh = false;
    float startTime = 0;
    Ref<BouncyFlower> flower;
    bool hasSetFallingCameraSettings = false;
  };

  Families Family() const override { return Families::BouncingOffBouncyFlower; }
  bool FallsByGravity() const override { return false; }
  bool CanBounceOffSpikes() const override { return true; }
  void Initialize(const Flight& newFlight, int skipAnimationStartFrames);
  void begin() override { Physics().SetVelocity({}); }
  void restart() override { ForgetArguments(), begin(); }
  void update(float deltaTime) override;
  void end(StateType switchingTo) override;

  Trails Trail() const override;

  Flight flight;

 protected:
  virtual const char* PhaseClip() const = 0;
  virtual void OnPhaseChanged() = 0;
  virtual void OnFlight() = 0;  // each frame, while she is in the air
  void PlayPhaseClip(int skipFrames = 0);

  Phases phase = Phases::Bouncing;

 private:
  float CurveTime() const;
  float VerticalVelocity() const;
  Phases FindPhase() const;
  void SetFallingCameraSettings();

  float startFallingTime = -1;
};

struct MainCharacterMove::States::BouncingOffBouncyFlower : BaseBouncingOffBouncyFlower {
 protected:
  const char* PhaseClip() const override;
  void OnPhaseChanged() override { PlayPhaseClip(); }
  void OnFlight() override;
};

struct MainCharacterMove::States::BouncingOffBouncyFlowerTurning : BaseBouncingOffBouncyFlower {
  void end(StateType switchingTo) override;

 protected:
  const char* PhaseClip() const override;
  void OnPhaseChanged() override { GoOnStraight(); }
  void OnFlight() override;

 private:
  void GoOnStraight();
};
