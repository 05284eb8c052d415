#pragma once
#include "heroine/HeroineStates.h"

/// In the air on the dragonfly: each tap is a flap of its wings.
struct MainCharacterMove::States::Flying : BaseState {
  bool FallsByGravity() const override { return false; }
  bool LandsOnSlopes() const override { return false; }
  Trails Trail() const override { return Trails::Off; }
  void begin() override;
  void update(float deltaTime) override;
  void end(StateType) override;
  void OnTileCollision(const BoxAgainstTileCollisionInfo& info) override;
  void OnSpriteCollision(const BoxAgainstSpriteCollisionInfo& info) override;

  bool isFlyingUpContinuously = false;  // without taps

 private:
  struct Flap {
    float startTime = 0, velocityScale = 1, timeLengthScale = 1;
  };

  void StartFlap();
  void RaiseDust() const;
  float FlapVelocity() const;
  void EndTurn();
  void Bump(Side touchedFace);

  std::optional<Flap> flap;
  bool flapHasHitSideWall = false;
  float lastHitSideWallDust = -1;
  float startHeight = 0;
  bool isTurning = false;
};
