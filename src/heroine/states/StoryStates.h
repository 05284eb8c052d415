#pragma once
#include "engine/graphics/Camera.h"
#include "engine/sprites/Sprite.h"
#include "heroine/states/FloorStates.h"
#include "ui/pages/TakenScreen.h"

/// Lets a scene control the main camera, in place of the camera's own rules.
class CutsceneCamera {
 public:
  void Take();
  void GiveBack() const;
  void Place(Vector2 position, float zoom) const;

  Vector2 startPosition;  // where it was taken
  float startZoom = 1;
  static float PlayZoom();

 private:
  Ref<engine::Camera> camera;
};

/// A scene on the floor that the player can only watch.
struct MainCharacterMove::States::StoryState : OnTheFloor {
  bool NeedsFloor() const override { return true; }
  void begin() override;
  void end(StateType) override {
    Ground().UnlockPosition();
    screen.GiveBack();
  }

 protected:
  VexaUI::TakenScreen screen;
};

/// She drifts down onto the sand, asleep.
struct MainCharacterMove::States::LandingOnBeach : StoryState {
  void begin() override;
  void end(StateType) override;

 protected:
  void OnFloor(float deltaTime) override;

 private:
  void Drift(float share);
  void SetAlpha(float heroine, float shadow);

  float finishedFallingTime = -1;
  bool hasPlayedSound = false;
  CutsceneCamera camera;
};

/// Taps wake her, little by little.
struct MainCharacterMove::States::WakingUpWiggling : StoryState {
  void begin() override;
  void end(StateType) override;

 protected:
  void OnFloor(float deltaTime) override;

 private:
  int pressCount = 0;
};

/// She gets up while the view widens and the music begins.
struct MainCharacterMove::States::WakingUp : StoryState {
  void begin() override;
  void end(StateType) override;

 protected:
  void OnFloor(float deltaTime) override;

 private:
  bool hasPlayedMaskSound = false, hasStartedMusic = false;
  CutsceneCamera camera;
};

/// She wakes up back in the hub.
struct MainCharacterMove::States::WakingUpAfterBeachSequence : StoryState {
  void begin() override;
  void update(float deltaTime) override;

 private:
  bool hasStartedWaking = false;
};

/// She feels unwell, and yawns, while the camera closes in on her.
struct MainCharacterMove::States::Sick : StoryState {
  void begin() override;
  void end(StateType) override;

 protected:
  void OnFloor(float deltaTime) override;

 private:
  bool hasYawned = false, hasPlayedSound = false;
  CutsceneCamera camera;
};

/// She faints and falls, past everything, until the beach takes her up.
struct MainCharacterMove::States::Fainting : BaseState {
  bool FallsByGravity() const override { return false; }
  bool CanDrawShadow() const override;
  void begin() override;
  void update(float deltaTime) override;
  void end(StateType) override {
    Ground().UnlockPosition();
    screen.GiveBack();
  }

 private:
  void StartFalling();
  void Fall(float passed);
  void HideLevel();
  void ShowBackdrop(float alpha) const;

  Vector3 startPosition;
  Ref<engine::Sprite> backdrop, backdropLight;  // none outside of the hub
  float lightAlpha = 1;
  bool hasStartedFalling = false, hasHiddenLevel = false, hasFadedOut = false, hasLeft = false;
  CutsceneCamera camera;
  VexaUI::TakenScreen screen;
};
