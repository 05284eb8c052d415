#include "heroine/states/StoryStates.h"

#include "audio/AudioManager.h"
#include "audio/AudioPlayer.h"
#include "camera/CameraFollow.h"
#include "camera/OverlayFx.h"
#include "engine/device/Screen.h"
#include "heroine/Controls.h"
#include "heroine/MainCharacterDoubleSleeping.h"
#include "hub/portals/LevelPortal.h"
#include "hub/power/EnergyCableConnector.h"
#include "hub/tale/FallSequenceBackgroundElement.h"
#include "kit/GameTime.h"
#include "kit/MiscMethods.h"
#include "scenery/Lighting.h"
#include "services/SaveGame.h"
#include "stage/CleanLevelLoader.h"
#include "stage/MainLoop.h"
#include "ui/play/Hint.h"
#include "ui/play/UICutsceneBorders.h"

using States = MainCharacterMove::States;
using VexaUI::TakenScreen, VexaUI::UICutsceneBorders;

// The camera

float CutsceneCamera::PlayZoom() { return engine::Camera::Main()->StartZoom(); }

void CutsceneCamera::Take() {
  camera = MainLoop::Instance()->MainCamera();
  if (!camera) return;
  startPosition = Flat(camera->object().Position());
  startZoom = camera->zoom;
  if (CameraFollow* follow = CameraFollow::Instance()) follow->SetEnabled(false);
}

void CutsceneCamera::GiveBack() const {
  CameraFollow* follow = CameraFollow::Instance();
  if (!follow) return;
  follow->Reset();
  follow->SetEnabled(true);
}

void CutsceneCamera::Place(Vector2 position, float zoom) const {
  if (!camera) return;
  camera->object().SetPosition({position, camera->object().Position().z});
  camera->zoom = zoom;
  if (engine::Camera* lights = Lighting::LightingCamera()) lights->zoom = zoom;
  MiscMethods::DisplaceCameraAnchors(*camera);
}

void States::StoryState::begin() {
  OnTheFloor::begin();
  Ground().LockPosition();
}

// The beach

void States::LandingOnBeach::begin() {
  constexpr float zoom = 8, cameraHeight = 9, cameraHeightOnSmallScreens = 8.5f;
  StoryState::begin();
  screen.Take(TakenScreen::Borders | TakenScreen::Gear);
  finishedFallingTime = -1;
  hasPlayedSound = false;
  Play("faintLandingFloat");
  Animator().Stop();
  camera.Take();
  camera.Place({Machine().Position().x, engine::Screen::Height() < 1024 ? cameraHeightOnSmallScreens : cameraHeight},
               zoom);
  OverlayFx::Instance().SetCameraVignetteAlpha(0);
  SetAlpha(0, 0);
}

void States::LandingOnBeach::SetAlpha(float heroine, float shadow) {
  She().Picture().color.a = heroine;
  if (Object* child = She().object().Child("beachFloorShadow"))
    child->Require<engine::Sprite>().color.a = shadow * (GameTime::frameCount % 4 < 2 ? 1 : 0.6f);
}

void States::LandingOnBeach::OnFloor(float) {
  constexpr float driftTime = 4.5f, soundTime = 1.2f, restTime = 3.8f;
  if (Passed() >= soundTime && !std::exchange(hasPlayedSound, true)) AudioPlayer::mainCharacterLandOnBeach.Play();
  if (finishedFallingTime < 0) {
    Drift(std::min(1.0f, Passed() / driftTime));
    if (Passed() < driftTime) return;
    finishedFallingTime = GameTime::time;
    Play("faintLandingLand");
  } else if (GameTime::time - finishedFallingTime >= restTime) {
    Machine().SwitchOnFloor<WakingUpWiggling>();
  }
}

// Only her picture sinks: she stands on the floor already.
void States::LandingOnBeach::Drift(float share) {
  constexpr float height = 2.3f;
  const auto& curves = She().curves;
  SetAlpha(curves.landingOnBeachAlphaAnimationCurve.At(share),
           curves.landingOnBeachShadowAlphaAnimationCurve.At(share));
  float progress = curves.landingOnBeachAnimationCurve.At(share);
  She().pictureHeight = (1 - progress) * height;
  auto frames = static_cast<float>(Animator().Current()->frames.size());
  Animator().ShowFrame(static_cast<int>(engine::Repeat(Lerp(frames * 0.5f, frames * 2, progress) + 0.0001f, frames)));
}

void States::LandingOnBeach::end(StateType next) {
  StoryState::end(next);
  She().pictureHeight = 0;
  SetAlpha(1, 0);
}

void States::WakingUpWiggling::begin() {
  constexpr int restingFrame = 7;
  StoryState::begin();
  pressCount = 0;
  if (engine::ClipRef clip = She().Clip("wakingWiggle")) Animator().PlayFrom(clip, restingFrame / clip->rate);
  screen.Take(TakenScreen::Gear | TakenScreen::Counters);
  UICutsceneBorders::FadeOver(1);
  TutorialPrompt_Beach_WakeUp::Show();
}

void States::WakingUpWiggling::OnFloor(float) {
  constexpr float pause = 0.2f;
  constexpr int pressesNeeded = 4;
  if (!Animator().IsPlaying()) Play("sleeping");
  if (!She().Controls().JustPressedRanWakeupButton()) return;
  AudioManager::PlayMainCharacterPushedAudioClip();
  if (IsPlaying("wakingWiggle") && Animator().Seconds() < pause) return;
  if (++pressCount == pressesNeeded)
    Machine().SwitchOnFloor<WakingUp>();
  else
    Play("wakingWiggle");
}

void States::WakingUpWiggling::end(StateType next) {
  StoryState::end(next);
  TutorialPrompt_Beach_WakeUp::Hide();
  Machine().lastWokeUpTime = GameTime::time;
}

void States::WakingUp::begin() {
  StoryState::begin();
  Play("waking");
  hasPlayedMaskSound = hasStartedMusic = false;
  camera.Take();
  She().hasStartedWakingUp = true;
  AudioManager::PlayMainCharacterWakeUpAudioClip();
  screen.Take(TakenScreen::Borders | TakenScreen::Gear);
  UICutsceneBorders::FadeOver(1);
}

void States::WakingUp::OnFloor(float) {
  constexpr float maskTime = 1.7f, musicTime = 6, cameraHeight = 16;
  Vector2 end(Machine().Position().x, cameraHeight);
  if (!Animator().IsPlaying()) {
    camera.Place(end, CutsceneCamera::PlayZoom());
    return void(Machine().SwitchOnFloor<OnTheFloorStandingStill>());
  }
  float share = Animator().Share();
  const auto& curves = She().curves;
  camera.Place(Lerp(camera.startPosition, end, Clamp01(curves.wakingUpZoomPositionOut.At(share))),
               Lerp(camera.startZoom, CutsceneCamera::PlayZoom(), curves.wakingUpZoomOut.At(share)));
  OverlayFx::Instance().SetCameraVignetteAlpha(share * share * share * share);
  if (Passed() > maskTime && !std::exchange(hasPlayedMaskSound, true)) {
    AudioManager::PlayMainCharacterWearMaskAudioClip();
    screen.Take(TakenScreen::Gear);
    UICutsceneBorders::FadeOver(6.5f);
  }
  if (Passed() > musicTime && !std::exchange(hasStartedMusic, true))
    AudioManager::FadeInMusicLayer(AudioManager::MusicLayerNames::Layer0, 5, false, false);
}

void States::WakingUp::end(StateType next) {
  StoryState::end(next);
  camera.GiveBack();
}

// The hub

void States::WakingUpAfterBeachSequence::begin() {
  StoryState::begin();
  hasStartedWaking = false;
  Play("wakingAfterElevatorFall");
  Animator().Stop();
  screen.Take(TakenScreen::Borders | TakenScreen::Gear);
}

void States::WakingUpAfterBeachSequence::update(float) {
  constexpr float sleepTime = 2;
  if (Passed() < sleepTime) return;
  if (!std::exchange(hasStartedWaking, true)) return Play("wakingAfterElevatorFall");
  if (!Animator().IsPlaying()) Machine().SwitchOnFloor<OnTheFloorStandingStill>();
}

void States::Sick::begin() {
  StoryState::begin();
  Play("standing");
  Animator().Stop();
  hasYawned = hasPlayedSound = false;
  camera.Take();
  screen.Take(TakenScreen::Borders | TakenScreen::Gear);
}

void States::Sick::OnFloor(float) {
  constexpr float waitTime = 1.5f, zoomTime = 4, yawnTime = 0.5f, soundTime = 1.3f, zoomIn = 3;
  float passed = Passed() - waitTime;
  if (passed < 0) return;
  float share = She().curves.wakingUpZoomOut.At(passed / zoomTime), zoom = CutsceneCamera::PlayZoom();
  camera.Place(Lerp(camera.startPosition, Flat(Machine().Position()), Clamp01(share)),
               Lerp(zoom, zoom + zoomIn, share));
  if (passed > soundTime && !std::exchange(hasPlayedSound, true)) AudioPlayer::mainCharacterHubCutsceneSick.Play();
  if (passed >= yawnTime && !std::exchange(hasYawned, true)) {
    AudioPlayer::PlayRandom(AudioPlayer::mainCharacterHubCutsceneYawn, 0.3f);
    Play("standing_yawn");
  }
  if (passed >= zoomTime) Machine().SwitchOnFloor<OnTheFloorStandingStill>();
}

void States::Sick::end(StateType next) {
  StoryState::end(next);
  screen.Take(TakenScreen::Gear);  // until she has fainted
  camera.GiveBack();
  if (CameraFollow* follow = CameraFollow::Instance()) follow->PlayerFollow({.yOffset = 0}, true);
}

// The fall

namespace {
constexpr float fallStart = 5.5f;  // seconds after she fainted
constexpr float faintZoom = 3;     // closer than in play
const OverlayOptions behindHer{.sortingOrder = 0, .sortingLayer = engine::SortingLayer::Foreground};
}  // namespace

bool States::Fainting::CanDrawShadow() const { return Passed() < fallStart + 1; }

void States::Fainting::begin() {
  startPosition = Machine().Position();
  hasStartedFalling = hasHiddenLevel = hasFadedOut = hasLeft = false;
  Ground().LockPosition();
  Physics().Clear();
  Play("fainting");
  AudioPlayer::mainCharacterHubCutsceneFaint.Play();
  OverlayFx::Instance().QueueColorCommand(startTime + 4, 1.4f, Color(0, 0, 0, 0.7f), Color::black, behindHer);
  camera.Take();
  camera.Place(camera.startPosition, CutsceneCamera::PlayZoom() + faintZoom);
  screen.Take(TakenScreen::Borders | TakenScreen::Gear);
  LevelPortal::HideStatsUI();
  AudioManager::PlayHubFallingSequenceMusic();
  backdropLight = MainLoop::Instance()->HubLevelFallSequenceBackgroundLight();
  backdrop = MainLoop::Instance()->HubLevelFallSequenceBackgroundBackground();
  if (backdropLight) lightAlpha = backdropLight->color.a;
  ShowBackdrop(0);
}

void States::Fainting::update(float) {
  constexpr float zoomStart = 1, zoomEnd = 4, cameraDrop = 4, starsRingAfter = 10;
  float passed = Passed();
  FallSequenceBackgroundElement::triggerAudio = passed > starsRingAfter && !hasFadedOut;
  if (passed >= zoomStart && passed < fallStart) {
    float share = She().curves.wakingUpZoomOut.At(InverseLerp(zoomStart, zoomEnd, passed));
    float zoom = CutsceneCamera::PlayZoom();
    camera.Place(camera.startPosition - Vector2(0, cameraDrop * Clamp01(share)), Lerp(zoom + faintZoom, zoom, share));
  }
  if (passed < fallStart) return;
  if (!std::exchange(hasStartedFalling, true)) StartFalling();
  Fall(passed - fallStart);
}

void States::Fainting::StartFalling() {
  Play("faintFalling");
  for (MainCharacterDoubleSleeping* sleeper : engine::Scenes::All<MainCharacterDoubleSleeping>()) sleeper->FadeIn();
  screen.Take(TakenScreen::Gear);
  if (!backdrop) return;
  constexpr float margin = 0.2f;
  const engine::Camera& view = *MainLoop::Instance()->MainCamera();
  Object& wall = backdrop->object();
  wall.SetPosition({view.object().Position().x, wall.Position().y, wall.Position().z});
  float width = MiscMethods::CalculateCameraBounds(1, 1, view).Size().x + margin;
  wall.SetLocalScale({std::max(1.0f, width / backdrop->LocalBounds().Size().x), wall.LocalScale().y, 1});
}

void States::Fainting::ShowBackdrop(float alpha) const {
  if (backdropLight) backdropLight->color.a = alpha * lightAlpha;
  if (backdrop) backdrop->color.a = alpha;
}

void States::Fainting::Fall(float passed) {
  constexpr float fallTime = 20, hideTime = 2.5f, fadeTime = 15, leaveTime = 21;
  ShowBackdrop(InverseLerp(hideTime + 0.1f, hideTime + 1.1f, passed));
  const auto& curves = She().curves;
  float share = passed / fallTime;
  float cameraDrop = Lerp(4, 24, curves.faintingFallingCamera.At(share));
  float drop = 28 * Clamp01(curves.faintingFalling.At(share)) + 0.4f * std::sin(1.3f * passed);
  camera.Place(camera.startPosition - Vector2(0, cameraDrop), CutsceneCamera::PlayZoom());
  She().object().SetPosition(startPosition - Vector3(0, drop, 0));

  if (passed > hideTime && !std::exchange(hasHiddenLevel, true)) HideLevel();
  if (passed > fadeTime && !std::exchange(hasFadedOut, true))
    OverlayFx::Instance().QueueFadeInCommand(GameTime::time, 2.5f, Color::black);
  if (passed <= leaveTime || std::exchange(hasLeft, true)) return;
  SaveGame::UpdateLastLevelPortalTriggeredName(LevelPortal::levelPortalName1_beach);
  SaveGame::Save();
  CleanLevelLoader::LoadLevelAfterCleaning(CleanLevelLoader::StageNames::Beach);
}

void States::Fainting::HideLevel() {
  for (bool isStoryMode : {true, false})
    if (auto* connector = EnergyCableConnector::GetInstance(isStoryMode)) connector->HideExceptLightingSprites();
  LevelPortal::HideExceptLightingSprites();
  MainLoop::Instance()->HubLevelShowFallSequenceBackground();
  FallSequenceBackgroundElement::Appear();
  for (const char* name : {"tilemap", "elevators", "energyCables", "energyCableParticles"})
    if (Object* part = engine::Scenes::Find(name)) part->SetActive(false);
  OverlayFx::Instance().QueueFadeOutCommand(GameTime::time, 0.001f, Color::black, behindHer);
}
