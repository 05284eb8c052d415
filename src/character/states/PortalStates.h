#pragma once
#include "character/HeroineStates.h"

/// The start of a stage: a portal opens above the floor and lets her out. The player steers her from the first tap
/// after she has landed.
struct MainCharacterMove::States::AppearingIntoLevelPortalAppearing : BaseState {
  bool FallsByGravity() const override { return false; }
  void begin() override;
  void update(float deltaTime) override;
  void end(StateType) override { Heroine().Picture().visible = true; }

 private:
  float startTime = 0;
  bool hasPortalAppeared = false, hasMainCharacterAppeared = false;
};

/// Into the portal at the end of a stage.
struct MainCharacterMove::States::DisappearingIntoLevelPortalDisappearing : BaseState {
  bool FallsByGravity() const override { return false; }
  void begin() override;
  void update(float) override {}
  void end(StateType) override { Ground().UnlockPosition(); }
};
