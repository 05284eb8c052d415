#include "heroine/states/PortalStates.h"

#include "audio/AudioManager.h"
#include "audio/AudioPlayer.h"
#include "camera/CameraFollow.h"
#include "camera/OverlayFx.h"
#include "challenges/ChallengeFloorChallenges.h"
#include "effects/FxSprite.h"
#include "hub/portals/LevelPortal.h"
#include "kit/GameTime.h"
#include "services/SaveGame.h"
#include "stage/CleanLevelLoader.h"
#include "stage/CurrentGameData.h"
#include "stage/MainLoop.h"
#include "ui/play/UICutsceneBorders.h"

using States = MainCharacterMove::States;
using VexaUI::TakenScreen, VexaUI::UICutsceneBorders;

// Portals of the hub

void States::EnteringPortal::begin() {
  OnTheFloor::begin();
  Ground().LockPosition();
  OverlayFx::Instance().QueueFadeInCommand(GameTime::time + 2, 1.5f, Color::black);
  screen.Take(TakenScreen::Borders | TakenScreen::Gear);
  if (CameraFollow* camera = CameraFollow::Instance()) camera->StopMoving();
  if (CurrentGameData::HasStartedCountingTime()) CurrentGameData::StopCountingTime();  // no clock runs on some floors
  startPosition = endPosition = Machine().Position();
  hasPlayedSound = false;
}

void States::EnteringPortal::GoTo(Vector3 portalPosition) {
  constexpr float step = 0.3f, tolerance = 0.2f;
  bool facesRight = She().IsLookingRight();
  endPosition.x =
      Clamp(startPosition.x + (facesRight ? step : -step), portalPosition.x - tolerance, portalPosition.x + tolerance);
  bool isAhead = facesRight ? endPosition.x >= startPosition.x : endPosition.x <= startPosition.x;
  Play(isAhead ? "enterPortalIncomplete" : "enterPortalTurningIncomplete");
}

void States::EnteringPortal::OnFloor(float) {
  constexpr float soundTime = 0.8f;
  float passed = Passed();
  float share = She().curves.floatToPortalCenterWhenEnteringPortal.At(passed);
  She().object().SetPosition(Lerp(startPosition, endPosition, share));
  if (passed >= soundTime && !std::exchange(hasPlayedSound, true)) AudioPlayer::mainCharacterLevelPortalEnter.Play();
}

void States::ExitingPortal::begin() { OnTheFloor::begin(); }

void States::ExitingPortal::ComeOut(bool portalComplete, bool delay) {
  isPortalComplete = portalComplete;
  delayTime = delay ? 1.5f : 0;
  hasPlayedSound = false;
  LevelPortal::ResetParallax();
  if (!delay) return Appear();
  She().Picture().visible = false;
  Animator().Stop();
}

void States::ExitingPortal::Appear() {
  She().Picture().visible = true;
  Play(isPortalComplete ? "exitPortalComplete" : "exitPortalIncomplete");
}

void States::ExitingPortal::OnFloor(float) {
  constexpr float soundTime = 1.2f, exitTime = 3.5f;
  float passed = Passed() - delayTime;
  if (passed >= 0 && !She().Picture().visible) Appear();
  if (passed >= exitTime)
    Machine().SwitchOnFloor<OnTheFloorStandingStill>();
  else if (passed >= soundTime && !std::exchange(hasPlayedSound, true))
    AudioPlayer::mainCharacterLevelPortalExit.Play();
}

// Portals of a stage

void States::AppearingIntoLevelPortalAppearing::begin() {
  hasPortalAppeared = hasMainCharacterAppeared = false;
  Physics().Clear();
  if (!Ground().IsLockedPosition()) Ground().LockPosition();
  She().Picture().visible = false;
}

void States::AppearingIntoLevelPortalAppearing::OpenPortal() {
  using enum FxSprite::Clips;
  CleanLevelLoader::StageNames stage = CleanLevelLoader::CurrentStageName();
  isCompleted = stage != CleanLevelLoader::StageNames::None && SaveGame::IsStageStateCompleted(stage);
  int order = 0;
  for (FxSprite::Clips clip : {isCompleted ? MainCharacterPortalOpen : MainCharacterPortalOpenPink,
                               isCompleted ? MainCharacterPortalGradientOpen : MainCharacterPortalGradientOpenPink})
    She().StoreDustFxSprite(FxSprite::Spawn(Machine().Position(), clip, true, order++));
  AudioPlayer::mainCharacterExitingLevelPortal.Play();
  She().lockFloorAndCameraUntilLanded = true;
  CameraFollow* camera = CameraFollow::Instance();
  if (!camera || !MainLoop::Instance()->IsGeneratedLevel()) return;
  camera->SaveSettings();
  camera->HeightLock(
      {.y = camera->object().Position().y, .adjustYToKeepInView = false, .adjustYToKeepInViewTop = false}, false);
}

void States::AppearingIntoLevelPortalAppearing::update(float) {
  constexpr float portalTime = 1, appearTime = 1.5f;
  float passed = Passed();
  if (passed > portalTime && !std::exchange(hasPortalAppeared, true)) OpenPortal();
  if (!hasMainCharacterAppeared) {
    if (passed <= appearTime) return;
    hasMainCharacterAppeared = true;
    Play(isCompleted ? "portIn" : "portInPink");
    She().Picture().visible = true;
  }
  if (Animator().IsPlaying()) return;
  Physics().SetVelocity({0, -0.5f, 0});
  Machine().SwitchToFalling();
}

// A jet can carry her off before the portal opens: then no landing gives her back to the player.
void States::AppearingIntoLevelPortalAppearing::end(StateType) {
  She().Picture().visible = true;
  if (!hasPortalAppeared && Ground().IsLockedPosition()) Ground().UnlockPosition();
}

void States::DisappearingIntoLevelPortalDisappearing::begin() {
  Physics().Clear();
  if (!Ground().IsLockedPosition()) Ground().LockPosition();
  Play("portOut");
  AudioPlayer::mainCharacterFallIntoPortal.Play();
}

// Smoke

void States::DisappearSmoke::begin() {
  FxSprite::Spawn(Machine().Position(), FxSprite::Clips::MainCharacterDisappearSmokeFast, true, 1);
  Physics().Clear();
  Ground().LockPosition();
}

void States::DisappearSmoke::update(float) {
  constexpr float hideTime = 0.003f;
  if (Passed() > hideTime) She().Picture().visible = false;
}

void States::AppearingSmoke::begin() {
  Physics().Clear();
  if (!Ground().IsLockedPosition()) Ground().LockPosition();
  She().Picture().visible = false;
  Play("falling");
  hasShownSmoke = false;
}

void States::AppearingSmoke::update(float) {
  constexpr float smokeTime = 1.5f, appearTime = smokeTime + 0.13f;
  float passed = Passed();
  if (passed > smokeTime && !std::exchange(hasShownSmoke, true))
    FxSprite::Spawn(Machine().Position(), FxSprite::Clips::MainCharacterDisappearSmoke, true, 1);
  if (passed <= appearTime) return;
  Physics().SetVelocity({0, -0.2f, 0});
  Machine().SwitchToFalling();
}

void States::AppearingSmoke::end(StateType) {
  Ground().UnlockPosition();
  She().Picture().visible = true;
}

// Teleports

void States::Teleporting::begin() {
  startPosition = Machine().Position();
  isFading = false;
  Play("floating");
  Ground().LockPosition();
  Physics().Clear();
  teleportDropLight = Machine().SpawnTeleportDropLight();
  AudioPlayer::mainCharacterLightTeleport.Play();
}

void States::Teleporting::update(float) {
  constexpr float floatTime = 5.5f, fadeTime = 1;
  float passed = Passed();
  if (!isFading) Float(passed);
  if (passed >= floatTime && !std::exchange(isFading, true)) {
    Play("disappearSmoke");
    AudioPlayer::mainCharacterLightTeleportSmoke.Play();
    OverlayFx::Instance().QueueFadeInCommand(GameTime::time, fadeTime, Color::white);
  }
  if (passed < floatTime + fadeTime) return;
  bool facesRight = faceRight;
  She().RespawnTo(teleportTo, RespawnTypes::RespawnToOnTheFloorAppearing, true);  // ends this state
  She().FaceSide(facesRight, false);
  OverlayFx::Instance().QueueFadeOutCommand(GameTime::time, 0.3f, Color::white);
}

// She moves faster while she rises.
void States::Teleporting::Float(float passed) {
  constexpr float step = 0.1f;
  const Curve& height = She().curves.teleportingFloatPosition;
  She().object().SetPosition(startPosition + Vector3(0, height.At(passed), 0));
  float rise = (height.At(passed + step) - height.At(passed)) / step;
  Animator().SetRate(Animator().Current()->rate - 6 + 15 * InverseLerp(-0.1f, 0.4f, rise));
}

void States::Teleporting::end(StateType) {
  Ground().UnlockPosition();
  if (teleportDropLight) teleportDropLight->DespawnOrDestroy();
}

void States::TeleportFalling::begin() {
  constexpr int behindGround = -2;
  constexpr float deep = 2;  // units: there she is all behind the ground, which may end soon
  hiddenBelow = She().object().Position().y - deep;
  if (!IsPlaying("falling")) Play("falling");
  inFront = {She().Picture().sortingLayer, She().Picture().order};
  She().Picture().sortingLayer = engine::SortingLayer::Background;
  She().Picture().order = behindGround;
  screen.Take(TakenScreen::Borders | TakenScreen::Gear);
  OverlayFx::Instance().QueueFadeInCommand(GameTime::time + 2, 0.5f, Color::white);
  OverlayFx::Instance().QueueFadeOutCommand(GameTime::time + 2.6f, 0.25f, Color::white,
                                            {.removeAllCommandsOfSameType = false});
  if (CameraFollow* camera = CameraFollow::Instance()) camera->StopMoving();
  Ground().LockPosition();
  Physics().collisionEnabled = false;
  AudioManager::SetVolumeMainCharacterLandAudioClip(0);
}

void States::TeleportFalling::update(float deltaTime) {
  constexpr float fallTime = 2.5f;
  Animator().SetRate(Lerp(10, 26, std::abs(Physics().Velocity().y) * 0.5f));
  FallingBase::update(deltaTime);
  if (!IsCurrent()) return;
  if (She().object().Position().y < hiddenBelow) She().Picture().visible = false;
  if (Passed() > fallTime) Teleport();
}

void States::TeleportFalling::Teleport() {
  constexpr float cameraAbove = -4;
  Vector3 place(teleportTo, 0);
  bool facesRight = faceRight;
  She().object().SetPosition(place);
  She().RespawnTo(place, RespawnTypes::RespawnToOnTheFloorAppearing, true);  // ends this state
  if (CameraFollow* camera = CameraFollow::Instance())
    camera->HeightLock({.y = place.y + cameraAbove, .adjustYToKeepInViewTop = false}, true);
  UICutsceneBorders::FadeOver(0.5f, 1.5f);
  She().FaceSide(facesRight, false);
  ChallengeFloorChallenges::OnMainCharacterFallingTeleported();
}

void States::TeleportFalling::end(StateType) {
  std::tie(She().Picture().sortingLayer, She().Picture().order) = inFront;
  She().Picture().visible = true;
  Ground().UnlockPosition();
  Physics().collisionEnabled = true;
  AudioManager::SetVolumeMainCharacterLandAudioClip(1);
  screen.GiveBack();
  if (CameraFollow* camera = CameraFollow::Instance(); camera && camera->IsStoppedMoving()) camera->CancelStopMoving();
}
