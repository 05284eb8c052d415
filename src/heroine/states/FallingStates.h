#pragma once
#include "heroine/HeroineStates.h"
#include "kit/GameTime.h"

struct MainCharacterMove::States::FallingBase : AirborneState {
  static constexpr float maxFallVelocity = -2.35f;

  Families Family() const override { return Families::Falling; }
  bool CanBounceOffSpikes() const override { return true; }
  void update(float deltaTime) override;

  /// Puts her into a state on the floor when there is one under her feet.
  static bool CheckHasLandedAndLand(States& owner);

  /// A time and a range in which she does not land.
  struct DoNotLand {
    float untilTime = -1, xMin = 0, xMax = 0;
    bool Holds(float x) const { return GameTime::time < untilTime && x >= xMin && x <= xMax; }
  } doNotLand;

 protected:
  bool Lands();
};

struct MainCharacterMove::States::Falling : FallingBase {
  void begin() override;
  void update(float deltaTime) override;
};

struct MainCharacterMove::States::FallingTurning : FallingBase {
  void begin() override;
  void update(float deltaTime) override;
  void end(StateType) override { Mirror(); }
};
