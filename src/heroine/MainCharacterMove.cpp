#include "heroine/MainCharacterMove.h"

#include "audio/AudioPlayer.h"
#include "camera/CameraFollow.h"
#include "challenges/ChallengeFloorChallenges.h"
#include "effects/SpriteTrail.h"
#include "enemies/insects/BouncyFlower.h"
#include "engine/device/Device.h"
#include "engine/graphics/ParticleSystem.h"
#include "heroine/Controls.h"
#include "heroine/EndOfGeneratedLevelRunSequence.h"
#include "heroine/MainCharacterIcon.h"
#include "heroine/PushingLiquidFx.h"
#include "heroine/RecordedGames.h"
#include "heroine/states/BounceStates.h"
#include "heroine/states/DyingStates.h"
#include "heroine/states/FloorStates.h"
#include "heroine/states/InsideBubble.h"
#include "heroine/states/StunStates.h"
#include "kit/GameTime.h"
#include "kit/Haptics.h"
#include "kit/Instances.h"
#include "kit/MiscMethods.h"
#include "kit/StageNames.h"
#include "pickups/TriggerPickup.h"
#include "services/GamePlayerPrefs.h"
#include "services/SaveGame.h"
#include "stage/CleanLevelLoader.h"
#include "stage/MainLoop.h"
#include "stage/SaveTotem.h"

using States = MainCharacterMove::States;

Heroine::Heroine() = default;
Heroine::~Heroine() = default;
MainCharacterMove::MainCharacterMove() = default;
MainCharacterMove::~MainCharacterMove() = default;

void MainCharacterMove::Describe(Fields& fields) {
  curves.Describe(fields);
  MEMBERS(fields, deathPickupsLongVersionCount);
}

void MainCharacterMove::Curves::Describe(Fields& fields) {
  MEMBERS(fields, floorVelocityDampCurve);
  MEMBERS(fields, jumpAnimationCurve, knockingBackCurve);
  MEMBERS(fields, bouncingOffEnemyVelocity);
  MEMBERS(fields, bouncingOffUpwardsPushingLiquidStreamVelocity);
  MEMBERS(fields, burstingOffUpwardsPushingLiquidStreamVelocity);
  MEMBERS(fields, landingOnUpwardsPushingLiquidStreamLipDipVelocity);
  MEMBERS(fields, bouncingHighOffBouncyFlowerVelocity);
  MEMBERS(fields, bouncingLowOffBouncyFlowerVelocity);
  MEMBERS(fields, floatyBootsBouncingVelocity);
  MEMBERS(fields, flyingFlappingVelocity);
  MEMBERS(fields, flyingFlappingVelocityScale);
  MEMBERS(fields, flyingFlappingTimeLengthScale);
  MEMBERS(fields, teleportingFloatPosition);
  MEMBERS(fields, floatToPortalCenterWhenEnteringPortal);
  MEMBERS(fields, landingOnBeachAnimationCurve);
  MEMBERS(fields, landingOnBeachAlphaAnimationCurve);
  MEMBERS(fields, landingOnBeachShadowAlphaAnimationCurve);
  MEMBERS(fields, wakingUpZoomOut, wakingUpZoomPositionOut);
  MEMBERS(fields, faintingFallingCamera, faintingFalling);
}

void MainCharacterMove::OnCreate() {
  spriteAnimator = &object().Child("sprite")->Require<SpriteAnimator>();
  spriteAnimator->Stop();
  bootSpriteAnimator = &object().Child("bootSprite")->Require<SpriteAnimator>();
  bootSpriteAnimator->object().SetActive(false);
  sparkles = object().Child("particles")->Get<engine::ParticleSystem>();
  SetSparkling(false);
  spriteTrail = object().GetBelow<SpriteTrail>();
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
  if (mainLoop && mainLoop->IsGeneratedLevel())
    endOfGeneratedLevelRunSequence = std::make_unique<EndOfGeneratedLevelRunSequence>();
  SetInstance(this);

  if (engine::Camera* camera = engine::Camera::Main()) cameraBounds = Flat(camera->View().Size());
  respawnIsLookingRight = IsLookingRight();
  UpdateLastPositionStandingOn();
  spriteAnimator->onFrameEvent.Add({this, Haptics::OnFrameEvent});
  engine::Device::onBackground.Add({this, &MainCharacterMove::OnQuit});  // perhaps nobody comes back
}

void MainCharacterMove::OnFirstRun() {
  instancesOf<TriggerPickup>.ForEach(&TriggerPickup::BeginAnew);
  GameRecorder::RecordIfAsked(object());
}

// In an exhibition recorded runs follow each other until somebody touches the screen.
bool MainCharacterMove::EndsReplay() {
  using CleanLevelLoader::StageNames;
  auto* playback = dynamic_cast<PlaybackControls*>(controls.get());
  if (!playback || (!playback->IsFinishedPlaying() && !playback->PressedAnything())) return false;
  if (playback->IsFinishedPlaying())
    RecordedGames::PlayNextRecordedGame();
  else if (GamePlayerPrefs::IsKiosModeEnabled())
    SaveGame::Delete();
  if (CleanLevelLoader::NextStageToLoad() == StageNames::None)
    CleanLevelLoader::LoadLevelAfterCleaning(StageNames::S1_0);
  return true;
}

void MainCharacterMove::OnLateStep() {
  constexpr float patience = 50;  // seconds
  if (controls->UntouchedForTime() > patience && GamePlayerPrefs::IsKiosModeEnabled())
    RecordedGames::PlayNextRecordedGame();
  if (EndsReplay()) return;
  controls->Update();
  floor->Update();
  characterPhysics->Update();
  states->Update();
  PlacePicture();
  pushingLiquidFx->Update();
  if (endOfGeneratedLevelRunSequence) endOfGeneratedLevelRunSequence->Update();
  UpdateLastPositionStandingOn();
  TakeControlAfterPortal();
  CatchOutsideLevel();
}

void MainCharacterMove::PlacePicture() {
  sunkOntoSlope = MiscMethods::Damp(sunkOntoSlope, characterPhysics->GapUnderFeet(), 1e-12f, GameTime::deltaTime);
  spriteAnimator->object().SetLocalPosition({0, pictureHeight - sunkOntoSlope, 0});
}

void MainCharacterMove::UpdateLastPositionStandingOn() {
  if (!IsOnTheFloor() || IsDying()) return;
  lastPositionStandingOn = object().Position();
  Sprite* sprite = StandingOnSprite();
  lastPositionStandingOnIsSaveTotem = sprite && sprite->object().Get<SaveTotem>();
  if (!lastPositionStandingOnIsSaveTotem) return;
  Box totem = sprite->Bounds();
  lastPositionStandingOn = {totem.center.x, totem.Min().y + 1, lastPositionStandingOn.z};
}

// The portal at the start of a stage keeps the player waiting until she stands.
void MainCharacterMove::TakeControlAfterPortal() {
  if (!lockFloorAndCameraUntilLanded || !IsOnTheFloor()) return;
  if (!controls->JustPressedRanWakeupButton() && !IsReplayingGame()) return;  // a recording has no taps
  UnlockFloorPosition();
  if (CameraFollow* camera = CameraFollow::Instance(); camera && MainLoop::Instance()->IsGeneratedLevel())
    camera->RestoreSettings(false);
  lockFloorAndCameraUntilLanded = false;
}

// What she is doing

bool Heroine::IsDying() const { return states && states->IsDying(); }
bool Heroine::IsDyingOrAppearing() const { return states && states->IsDyingOrAppearing(); }
bool MainCharacterMove::IsAppearing() const { return states->Is<States::OnTheFloorAppearing>(); }
bool Heroine::IsInsideBubble() const { return states->Is<States::InsideBubble>(); }
bool Heroine::CanDie() const { return !IsDyingOrAppearing() && !IsInsideBubble(); }
bool Heroine::IsOnTheFloor() const { return states && states->IsIn(States::Families::OnTheFloor); }
bool Heroine::IsFallingOrDyingFalling() const {
  return states->IsIn(States::Families::Falling) || states->Is<States::DyingFalling>();
}
bool Heroine::IsBouncingOffEnemy() const { return states->Is<States::BouncingOffEnemy>(); }
bool Heroine::IsInsideWater() const { return pushingLiquidFx->IsInsideLiquid(); }
Sprite* Heroine::StandingOnSprite() const { return states ? states->StandingOnSprite() : nullptr; }
bool MainCharacterMove::IsWalkingForTime() const { return controls->IsWalkingForTime(); }
bool MainCharacterMove::IsLookingRight() const { return !Picture().flipX; }
float Heroine::LastRealHorizontalDisplacement() const { return characterPhysics->LastRealHorizontalDisplacement(); }
float Heroine::HorizontalVelocity() const { return floor->FilteredVelocity(); }
float Heroine::CameraMovementVelocity() const {
  return std::abs(floor->FilteredVelocity()) + std::abs(characterPhysics->Velocity().x);
}
bool Heroine::IsFloorLocked() const {
  return floor->IsLockedPosition() || VexaUI::TakenScreen::Has(VexaUI::TakenScreen::Steering);
}
bool Heroine::IsFloorDragging() const { return floor->IsDragging(); }
float MainCharacterMove::FloorAccumulatedDisplacement() const { return floor->AccumulatedDisplacement(); }
float MainCharacterMove::FloorLastDisplacement() const { return floor->LastDisplacement(); }
float MainCharacterMove::FloorLastHorizontalNonZeroDisplacementFiltered() const {
  return floor->LastHorizontalNonZeroDisplacementFiltered();
}
float MainCharacterMove::IsntMovingStartTime() const { return states->velocityIsZeroStartTime; }
bool MainCharacterMove::IsReplayingGame() const { return dynamic_cast<PlaybackControls*>(controls.get()); }

// Requests

void Heroine::LockFloorPosition() { floor->LockPosition(); }
void Heroine::UnlockFloorPosition() { floor->UnlockPosition(); }

void MainCharacterMove::FaceSide(bool faceRight, bool doAnimation) {
  if (!doAnimation)
    Picture().flipX = !faceRight;
  else if (faceRight != IsLookingRight())
    states->SwitchToFloor<States::OnTheFloorTurning>();
}

void Heroine::MoveToPosition(Vector3 position) {
  floor->OnHorizontalCollision();
  object().SetPosition(position);
  states->ResetDetectedTurnAround();
  MainCharacterMove::RefreshSurroundings();
  characterPhysics->Clear();
}

void MainCharacterMove::ClearHorizontalVelocity() {
  characterPhysics->SetVelocity({0, characterPhysics->Velocity().y, 0});
}

void MainCharacterMove::ReceivePowerup(Powerups newPowerup) {
  constexpr float shown = 2;
  LosePowerup(false);
  MainCharacterIcon::Show(AboveHer(), shown, newPowerup);
  AudioPlayer::challengeFloorPowerup.Play();
  powerup = newPowerup;
  attractPickups = powerup == Powerups::PearlMagnet;
}

void MainCharacterMove::LosePowerup(bool doAnimation) {
  constexpr float shown = 1.3f;
  if (doAnimation && powerup != Powerups::Nothing) {
    if (CleanLevelLoader::IsGeneratedLevel() && !ChallengeFloorChallenges::IsChallengeRunning())
      AudioPlayer::challengeFloorPowerupDestroy.Play();
    MainCharacterIcon::Lose(AboveHer(), shown, powerup);
  }
  powerup = Powerups::Nothing;
  attractPickups = false;
}

void MainCharacterMove::BounceOffBouncyFlower(BouncyFlower& flower, bool highBounce) {
  if (IsDyingOrAppearing() || states->Is<States::KnockingBack>() || !states->Current().CanBeStopped())
    return flower.Bounce(false);  // without her
  states->SwitchTo<States::BouncingOffBouncyFlower>(
      States::BouncingOffBouncyFlower::Flight{highBounce, GameTime::time - GameTime::deltaTime, &flower}, 0);
  flower.Bounce(highBounce);
  (highBounce ? AudioPlayer::bouncyFlowerHigh : AudioPlayer::bouncyFlowerLow).Play();
  if (highBounce)
    bouncyFlowerFallingCameraSettings = {flower.fallingCameraSettingsYOffset, flower.fallingCameraSettingsYSpeed};
}

void MainCharacterMove::SetSparkling(bool sparkling) {
  if (sparkles) sparkles->emitting = sparkling;
}

void Heroine::DieOrGoInsideBubble() {
  if (CanDie()) states->DieOrGoInsideBubble(TileCollision::TileFxNames::None, -1);
}

void MainCharacterMove::Squashed(TileCollision::TileFxNames squashedBy) { states->DieOrGoInsideBubble(squashedBy, -1); }

void MainCharacterMove::GoInsideBubbleWhenHurt(Vector2 moveToPosition, bool faceRight) {
  if (std::exchange(goInsideBubbleWhenHurt, true)) return;
  bubbleTarget = moveToPosition;
  bubbleTargetFaceRight = faceRight;
}
void MainCharacterMove::CancelGoInsideBubbleWhenHurt() { goInsideBubbleWhenHurt = false; }

void MainCharacterMove::SetClipBelow(std::optional<float> y) {
  Picture().HideBelow(y);
  isClippedBelow = y.has_value();
}
