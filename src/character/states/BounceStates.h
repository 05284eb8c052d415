#pragma once
#include "character/HeroineStates.h"

/// A hop off the head of an enemy, or off anything else that is bouncy.
struct MainCharacterMove::States::BouncingOffEnemy : AirborneState {
  bool FallsByGravity() const override { return false; }
  bool CanBounceOffSpikes() const override { return true; }
  void Initialize(engine::Ref<Sprite> bouncingOffSprite, const Box& newBounds, bool shouldNotify,
                  bool isUsingBouncyBoots);
  void begin() override;
  void restart() override;
  void update(float deltaTime) override;

  bool ShouldNotifySpriteBounceOff() const { return GameTime::time - startTime > 0.1f; }
  bool CanStartBouncingOffEnemyAgain() const { return VerticalVelocity() <= 0; }  // past the top of the hop

 private:
  float VerticalVelocity() const;

  float startTime = 0;
  float animationSpeed = 1, currentAnimationFrame = 0;
};
