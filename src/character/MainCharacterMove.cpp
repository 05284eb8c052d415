#include "character/MainCharacterMove.h"

#include "camera_fx/CameraFollow.h"
#include "character/Controls.h"
#include "character/PushingLiquidFx.h"
#include "character/states/BounceStates.h"
#include "character/states/DyingStates.h"
#include "character/states/FloorStates.h"
#include "character/states/PortalStates.h"
#include "engine/graphics/Graphics.h"
#include "frame/MainLoop.h"
#include "hub/SaveTotem.h"
#include "pickups/TriggerPickup.h"

using States = MainCharacterMove::States;

engine::Ref<MainCharacterMove> MainCharacterMove::instance;

MainCharacterMove::MainCharacterMove() = default;
MainCharacterMove::~MainCharacterMove() = default;

void MainCharacterMove::Describe(engine::Fields& fields) {
  fields("floorVelocityDampCurve", curves.floorVelocityDampCurve)("bouncingOffEnemyVelocity",
                                                                  curves.bouncingOffEnemyVelocity)(
      "bouncingOffUpwardsPushingLiquidStreamVelocity", curves.bouncingOffUpwardsPushingLiquidStreamVelocity)(
      "burstingOffUpwardsPushingLiquidStreamVelocity", curves.burstingOffUpwardsPushingLiquidStreamVelocity)(
      "landingOnUpwardsPushingLiquidStreamLipDipVelocity", curves.landingOnUpwardsPushingLiquidStreamLipDipVelocity)(
      "bouncingHighOffBouncyFlowerVelocity", curves.bouncingHighOffBouncyFlowerVelocity)(
      "bouncingLowOffBouncyFlowerVelocity", curves.bouncingLowOffBouncyFlowerVelocity)(
      "floatyBootsBouncingVelocity", curves.floatyBootsBouncingVelocity)("deathPickupsLongVersionCount",
                                                                         deathPickupsLongVersionCount);
}

void MainCharacterMove::OnCreate() {
  spriteAnimator = &object().Child("sprite")->Require<engine::SpriteAnimator>();
  spriteAnimator->Stop();
  if (engine::Object* boots = object().Child("bootSprite")) boots->SetActive(false);
  controls = ControlTypes::Make();
  controls->Start();
  startSpawnPosition = lastPositionStandingOn = object().Position();

  floor = std::make_unique<Floor>(*this);
  characterPhysics = std::make_unique<CharacterPhysics>(*this);
  pushingLiquidFx = std::make_unique<PushingLiquidFx>(*this);
  states = std::make_unique<States>(*this);
  MainLoop* mainLoop = MainLoop::Instance();
  states->Reset(RespawnTypes::RespawnToOnTheFloorAppearing,
                mainLoop && mainLoop->behaviour == MainLoop::Behaviours::HubLevel);
  instance = this;

  if (engine::Camera* camera = engine::Camera::Main()) cameraBounds = engine::Flat(camera->View().Size());
  respawnIsLookingRight = IsLookingRight();
  UpdateLastPositionStandingOn();
  spriteAnimator->onFrameEvent.Add({this, &MainCharacterMove::OnFrameEvent});
}

void MainCharacterMove::OnFirstRun() { TriggerPickup::OnMainCharacterSpawn(); }

void MainCharacterMove::OnLateStep() {
  controls->Update();
  floor->Update();
  characterPhysics->Update();
  states->Update();
  pushingLiquidFx->Update();
  UpdateLastPositionStandingOn();
  TakeControlAfterPortal();
}

void MainCharacterMove::UpdateLastPositionStandingOn() {
  if (!IsOnTheFloor() || IsDying()) return;
  lastPositionStandingOn = object().Position();
  Sprite* sprite = StandingOnSprite();
  lastPositionStandingOnIsSaveTotem = sprite && sprite->GetSaveTotem();
  if (!lastPositionStandingOnIsSaveTotem) return;
  Box totem = sprite->Bounds();
  lastPositionStandingOn = {totem.center.x, totem.Min().y + 1, lastPositionStandingOn.z};
}

// The portal at the start of a stage keeps the player waiting until she stands.
void MainCharacterMove::TakeControlAfterPortal() {
  if (!lockFloorAndCameraUntilLanded || !controls->JustPressedRanWakeupButton() || !IsOnTheFloor()) return;
  UnlockFloorPosition();
  if (CameraFollow* camera = CameraFollow::Instance(); camera && MainLoop::Instance()->IsGeneratedLevel())
    camera->RestoreSettings(false);
  lockFloorAndCameraUntilLanded = false;
}

// What she is doing

bool MainCharacterMove::IsDying() const { return states && states->IsDying(); }
bool MainCharacterMove::IsDyingOrAppearing() const { return states && states->IsDyingOrAppearing(); }
bool MainCharacterMove::IsAppearing() const { return states->Is<States::OnTheFloorAppearing>(); }
bool MainCharacterMove::IsInsideBubble() const {
  UNBUILT();
  return false;
}
bool MainCharacterMove::CanDie() const { return !IsDyingOrAppearing() && !IsInsideBubble(); }
bool MainCharacterMove::IsOnTheFloor() const { return states && states->IsIn(States::Families::OnTheFloor); }
bool MainCharacterMove::IsFallingOrDyingFalling() const {
  return states->IsIn(States::Families::Falling) || states->Is<States::DyingFalling>();
}
bool MainCharacterMove::IsBouncingOffEnemy() const { return states->Is<States::BouncingOffEnemy>(); }
bool MainCharacterMove::IsInsideWater() const { return pushingLiquidFx->IsInsideLiquid(); }
Sprite* MainCharacterMove::StandingOnSprite() const { return states ? states->StandingOnSprite() : nullptr; }
bool MainCharacterMove::IsLookingRight() const { return !Picture().flipX; }
float MainCharacterMove::LastRealHorizontalDisplacement() const {
  return characterPhysics->LastRealHorizontalDisplacement();
}
float MainCharacterMove::HorizontalVelocity() const { return floor->FilteredVelocity(); }
float MainCharacterMove::CameraMovementVelocity() const {
  return std::abs(floor->FilteredVelocity()) + std::abs(characterPhysics->Velocity().x);
}
bool MainCharacterMove::IsFloorLocked() const { return floor->IsLockedPosition(); }
bool MainCharacterMove::IsFloorDragging() const { return floor->IsDragging(); }

// Requests

void MainCharacterMove::LockFloorPosition() { floor->LockPosition(); }
void MainCharacterMove::UnlockFloorPosition() { floor->UnlockPosition(); }

void MainCharacterMove::FaceSide(bool faceRight, bool doAnimation) {
  if (!doAnimation)
    Picture().flipX = !faceRight;
  else if (faceRight != IsLookingRight())
    IsOnTheFloor() ? void(states->SwitchOnFloor<States::OnTheFloorTurning>())
                   : states->ResetToFloor<States::OnTheFloorTurning>();
}

void MainCharacterMove::MoveToPosition(Vector3 position) {
  floor->OnHorizontalCollision();
  object().SetPosition(position);
  RefreshSurroundings();
  characterPhysics->Clear();
}

void MainCharacterMove::ReceivePowerup(Powerups newPowerup) {
  LosePowerup(false);
  UNBUILT();  // its icon rises above her
  powerup = newPowerup;
  attractPickups = powerup == Powerups::PearlMagnet;
}

void MainCharacterMove::LosePowerup(bool doAnimation) {
  if (doAnimation && powerup != Powerups::Nothing) UNBUILT();
  powerup = Powerups::Nothing;
  attractPickups = false;
}

void MainCharacterMove::DieOrGoInsideBubble() {
  if (CanDie()) states->DieOrGoInsideBubble(TileCollision::TileFxNames::None, -1);
}

void MainCharacterMove::DisappearIntoLevelPortal() {
  states->SwitchTo<States::DisappearingIntoLevelPortalDisappearing>();
}

void MainCharacterMove::Squashed(bool hasBeenSquashedByTile, const TileCollision::TileColliderInfo& squashedBy) {
  states->DieOrGoInsideBubble(hasBeenSquashedByTile ? squashedBy.tileFxName : TileCollision::TileFxNames::None, -1);
}

void MainCharacterMove::GoInsideBubbleWhenHurt(Vector2 moveToPosition, bool faceRight) {
  if (std::exchange(goInsideBubbleWhenHurt, true)) return;
  bubbleTarget = moveToPosition;
  bubbleTargetFaceRight = faceRight;
}
void MainCharacterMove::CancelGoInsideBubbleWhenHurt() { goInsideBubbleWhenHurt = false; }

static const int clipBelowId = engine::Graphics::ValueId("_ClipBelow");
static constexpr float farBelow = -1000000;

void MainCharacterMove::SetClipBelow(float y) {
  Picture().OwnMaterial().values.Set(clipBelowId, y);
  isClippedBelow = y != farBelow;
}
void MainCharacterMove::ClearClipBelow() { SetClipBelow(farBelow); }
