#pragma once
#include "heroine/states/FallingStates.h"
#include "heroine/states/FloorStates.h"
#include "scenery/LightSprites.h"
#include "ui/pages/TakenScreen.h"

/// She walks into a portal of the hub, and stays there until the next stage is open.
struct MainCharacterMove::States::EnteringPortal : OnTheFloor {
  bool NeedsFloor() const override { return true; }
  bool CanBeStopped() const override { return false; }  // or the picture would go dark all the same, and stay so
  bool CanDrawShadow() const override { return Animator().FrameIndex() < 11; }
  void GoTo(Vector3 portalPosition);
  void begin() override;
  void end(StateType) override {
    Ground().UnlockPosition();
    screen.GiveBack();
  }

 protected:
  void OnFloor(float deltaTime) override;

 private:
  Vector3 startPosition, endPosition;
  bool hasPlayedSound = false;
  VexaUI::TakenScreen screen;
};

/// She comes out of a portal of the hub, at once or after a while.
struct MainCharacterMove::States::ExitingPortal : OnTheFloor {
  bool NeedsFloor() const override { return true; }
  bool CanDrawShadow() const override { return Animator().FrameIndex() > 38; }
  void ComeOut(bool isPortalComplete, bool delay);
  void begin() override;
  void end(StateType) override { She().Picture().visible = true; }

 protected:
  void OnFloor(float deltaTime) override;

 private:
  void Appear();

  float delayTime = 0;
  bool isPortalComplete = false, hasPlayedSound = false;
};

/// The start of a stage: a portal opens above the floor and lets her out. The player steers her from the first tap
/// after she has landed.
struct MainCharacterMove::States::AppearingIntoLevelPortalAppearing : BaseState {
  bool FallsByGravity() const override { return false; }
  void begin() override;
  void update(float deltaTime) override;
  void end(StateType) override;

 private:
  void OpenPortal();

  bool isCompleted = false, hasPortalAppeared = false, hasMainCharacterAppeared = false;
};

/// She goes into the portal at the end of a stage.
struct MainCharacterMove::States::DisappearingIntoLevelPortalDisappearing : BaseState {
  bool FallsByGravity() const override { return false; }
  void begin() override;
  void update(float) override {}
  void end(StateType) override { Ground().UnlockPosition(); }
};

/// Gone in a puff of smoke, until something else is asked of her.
struct MainCharacterMove::States::DisappearSmoke : BaseState {
  void begin() override;
  void update(float deltaTime) override;
};

struct MainCharacterMove::States::AppearingSmoke : BaseState {
  bool FallsByGravity() const override { return false; }
  bool CanDrawShadow() const override { return false; }
  void Initialize(bool lookRight) { She().FaceSide(lookRight, false); }
  void begin() override;
  void update(float deltaTime) override;
  void end(StateType) override;

 private:
  bool hasShownSmoke = false;
};

/// Light lifts her up and sets her down elsewhere.
struct MainCharacterMove::States::Teleporting : BaseState {
  bool FallsByGravity() const override { return false; }
  bool CanBeStopped() const override { return false; }  // or the picture would turn white all the same, and stay so
  void Initialize(Vector3 newTeleportTo, bool newFaceRight) { teleportTo = newTeleportTo, faceRight = newFaceRight; }
  void begin() override;
  void update(float deltaTime) override;
  void end(StateType) override;

 private:
  void Float(float passed);

  Vector3 startPosition, teleportTo;
  bool faceRight = false, isFading = false;
  Ref<TeleportDropLight> teleportDropLight;
};

/// She keeps falling behind the ground, the view turns white, and she stands elsewhere.
struct MainCharacterMove::States::TeleportFalling : FallingBase {
  Trails Trail() const override { return Trails::Off; }  // it would show through the ground
  bool CanBeStopped() const override { return false; }
  void Initialize(Vector2 newTeleportTo, bool newFaceRight) { teleportTo = newTeleportTo, faceRight = newFaceRight; }
  void begin() override;
  void update(float deltaTime) override;
  void end(StateType) override;
  void OnTileCollision(const BoxAgainstTileCollisionInfo&) override {}
  void OnSpriteCollision(const BoxAgainstSpriteCollisionInfo&) override {}
  void OnEnteredPushingLiquidStream(Sprite&, Side) override {}

 private:
  void Teleport();

  Vector2 teleportTo;
  bool faceRight = false;
  float hiddenBelow = 0;
  std::pair<engine::SortingLayer, int> inFront;  // where her picture lies otherwise
  VexaUI::TakenScreen screen;
};
