#pragma once
#include "heroine/HeroineStates.h"
#include "ui/pages/TakenScreen.h"

/// The rescue: a bubble carries her out of the view, and down to a safe place.
struct MainCharacterMove::States::InsideBubble : BaseState {
  bool FallsByGravity() const override { return false; }
  Trails Trail() const override { return Trails::Off; }
  bool LandsOnSlopes() const override { return false; }
  void Initialize(Vector2 newMoveToPosition, bool newFaceRight);
  void begin() override;
  void update(float deltaTime) override;
  void end(StateType) override;

 private:
  Vector3 MoveDirection() const;
  void DriftAway(float deltaTime);
  void ComeBackAbove();
  void FloatDown(float deltaTime);

  bool hasFinishedFadeToWhite = false;
  Vector2 moveToPosition;
  bool faceRight = false;
  VexaUI::TakenScreen screen;
};
