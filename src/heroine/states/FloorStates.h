#pragma once
#include "heroine/HeroineStates.h"

/// She stands on a tile or a sprite: her feet follow it, and she falls when it is gone.
struct MainCharacterMove::States::OnTheFloor : BaseState {
  static constexpr float LockToDistanceFromFloor = 0.1f;  // between her box and the floor
  static constexpr float reach = 0.2f;                    // how far below her a floor still carries her

  Families Family() const override { return Families::OnTheFloor; }
  bool FallsByGravity() const override { return false; }
  bool LandsOnSlopes() const override { return false; }
  virtual bool NeedsFloor() const { return false; }  // in scripted scenes the floor must not go away
  Sprite* StandingOnSprite() const { return standingOnSprite; }

  // The three ways in: by landing, from another state on the floor, and after being placed.
  void Initialize(const FloorUnderFeet& floor, bool dontShowDust);
  void InitializeAlreadyOnTheFloor();
  void ResetToFloor(const FloorUnderFeet& floor);

  void begin() override;
  void restart() override;
  void update(float deltaTime) override;

 protected:
  virtual void OnSettled() {}               // once, when she has come to stand
  virtual void OnFloor(float deltaTime) {}  // each frame, while she stands
  virtual void OnStartFalling();
  /// Taps in some of these states let her fly or hop away.
  bool FlapsOrHops() const;
  TileCollision::TileColliderInfo standingOnTileColliderInfo;

 private:
  bool FindFloor(FloorUnderFeet& floor) const;
  bool StandOn(const FloorUnderFeet& floor, bool checkSquashAgainstCeiling);  // false when she did not stay
  bool AdjustFeetToFloor(const FloorUnderFeet& floor, bool checkSquashAgainstCeiling);
  bool BouncesOrHurts(const FloorUnderFeet& floor);
  void StepOnto(const FloorUnderFeet& floor);
  void StepOntoFlower(const FloorUnderFeet& floor);
  float GetFloorHeight(const FloorUnderFeet& floor) const;

  Ref<Sprite> standingOnSprite;
};

struct MainCharacterMove::States::OnTheFloorAppearing : OnTheFloor {
  void begin() override;
  void end(StateType) override { Ground().UnlockPosition(); }

 protected:
  void OnFloor(float deltaTime) override;
};

/// Her legs follow the ground that the player drags, not the clock.
struct MainCharacterMove::States::OnTheFloorWalking : OnTheFloor {
  void begin() override;
  float ShadowExtendDistance() const override;

 protected:
  void OnFloor(float deltaTime) override;

 private:
  void ChooseClip(bool runs);
  void Animate(float deltaTime);
  void PlayStepSound();
  void RaiseRunningDust();

  bool isRunning = false;
  engine::ClipRef steps;
  float currentFrame = 0;
  int nextStep = 0;
  float lastSpawnedRunningDustTime = 0;
};

struct MainCharacterMove::States::OnTheFloorStandingStill : OnTheFloor {
  void begin() override;
  void restart() override;

 protected:
  void OnFloor(float deltaTime) override;

 private:
  bool hasFinishedLandingAnimation = true;
};

struct MainCharacterMove::States::OnTheFloorTurning : OnTheFloor {
  void begin() override;
  void end(StateType) override;

 protected:
  void OnFloor(float deltaTime) override;
};

struct MainCharacterMove::States::OnTheFloorDying : OnTheFloor {
  void begin() override;
  void end(StateType) override { Ground().UnlockPosition(); }
  void PlayFrom(float clipTime) { Animator().PlayFrom("dying", clipTime); }

 protected:
  void OnFloor(float deltaTime) override;
  void OnStartFalling() override;
};

template <class S>
S* MainCharacterMove::States::ResetToFloor() {
  FloorUnderFeet floor;
  if (!GetFloorUnderFeet(floor)) {
    Logging::LogError("could not find tile to stick to");
    SwitchToFalling();
  } else if (!stateMachine.currentState()) {
    SwitchToFalling();  // in the hub she begins in the air
  } else if (S* state = Enter<S>()) {
    state->ResetToFloor(floor);
  }
  return As<S>();
}
