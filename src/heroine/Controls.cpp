#include "heroine/Controls.h"

#include "engine/device/Device.h"
#include "engine/device/Screen.h"
#include "engine/input/Input.h"
#include "engine/scene/Component.h"
#include "heroine/RecordedGames.h"
#include "kit/GameTime.h"
#include "kit/Logging.h"
#include "services/GamePlayerPrefs.h"
#include "services/GameSettings.h"
#include "ui/pages/UIScreenRoot.h"

using engine::Input::Touches;

float KalmanFilter::update(float measurement, float seconds) {
  constexpr float tunedFor = 60;  // measurements a second; with fewer, each counts for more
  if (!isEnabled) return measurement;
  if (std::exchange(needsReset, false)) {
    Reset(measurement);
    return measurement;
  }
  float steps = seconds * tunedFor, error = P + Q * steps, noise = R / std::sqrt(steps);
  float gain = error + noise > 0 ? error / (error + noise) : 1;
  P = error * (1 - gain);
  return X += gain * (measurement - X);
}

void KalmanFilter::Reset(float x) {
  X = x;
  P = startP;
}

void KalmanFilter::SetEnabled(bool enabled) {
  if (enabled != isEnabled) isEnabled = needsReset = enabled;
}

float BaseControls::Sensitivity() {
  return Lerp(0.5f, 1.75f, GameServices::GameSettings::Instance().MoveSpeed * 0.25f);
}
float BaseControls::Direction() { return GameServices::GameSettings::Instance().InvertControls ? -1 : 1; }

void BaseControls::Start() { isIgnoringControls = isWalkingForTime = false; }

void BaseControls::Update() {
  if (isWalkingForTime && GameTime::time - startedWalkingForTimeTime >= walkForTimeTime) StopWalkForTime();
}

void BaseControls::WalkForTime(float speed, float time) {
  if (isWalkingForTime) return Logging::LogError("already walking for time");
  isWalkingForTime = true;
  walkingForTimeSpeed = speed;
  walkForTimeTime = time;
  startedWalkingForTimeTime = GameTime::time;
}

float BaseControls::WalkedDistance() const { return walkingForTimeSpeed * -2 * GameTime::deltaTime; }

// A finger on a button of the interface does not steer her.
static bool IsPointerInsideUI() { return VexaUI::UIScreenRoot::IsPointerInsideUI(); }

// The pointer

void PointerControls::StartPointer(float startError) {
  using namespace GamePlayerPrefs;
  BaseControls::Start();
  lastX = engine::Input::Pointer().x;
  kalmanFilter = std::make_unique<KalmanFilter>(lastX, startError, KalmanQ(), KalmanR());
  kalmanFilter->SetEnabled(KalmanIsEnabled());
  floorMovedDistance = 0;
  lastTouchedTime = GameTime::guiTime;
}

float PointerControls::Drag(float x, float unitsPerScreenPixel) {
  float moved = x - std::exchange(lastX, x);
  return isIgnoringControls ? 0 : Sensitivity() * moved * unitsPerScreenPixel * Direction();
}

Vector2 PointerControls::ShapePull(Vector2 from, Vector2 to) {
  constexpr float fullPull = 350;  // pixels
  Vector2 pull = (from - to) * BaseControls::Direction() / fullPull;
  float length = std::min(1.0f, glm::length(pull));
  return Normalized(pull) * std::sin(length * engine::pi * 0.5f) * 1.5f;
}

bool PointerControls::IsMovingFloor() const {
  return !IsPointerInsideUI() && (engine::Input::Held(engine::Input::Button::Primary) || IsWalkingForTime());
}
float PointerControls::FloorMovedDistance() const { return IsPointerInsideUI() ? 0 : floorMovedDistance; }
bool PointerControls::JustPressedRanWakeupButton() const {
  return !IsPointerInsideUI() && engine::Input::WentDown(engine::Input::Button::Primary);
}
float PointerControls::UntouchedForTime() const { return GameTime::guiTime - lastTouchedTime; }

// One finger

void TouchscreenControls::Start() {
  StartPointer(1);
  lockedToFingerId = -1;
}

void TouchscreenControls::Update() {
  BaseControls::Update();
  if (!Touches().empty() || IsWalkingForTime()) lastTouchedTime = GameTime::guiTime;
  FollowFinger();
  if (IsWalkingForTime()) floorMovedDistance = WalkedDistance();
}

void TouchscreenControls::FollowFinger() {
  constexpr float unitsPerScreenPixel = 0.01f;
  auto find = [](auto isIt) { return std::find_if(Touches().begin(), Touches().end(), isIt); };
  auto touch = find([&](const engine::Touch& t) { return t.finger == lockedToFingerId; });
  bool isNew = touch == Touches().end() || touch->phase == engine::TouchPhase::Began;  // it may be back at once
  if (isNew) touch = find([](const engine::Touch& t) { return t.phase == engine::TouchPhase::Began; });
  dragVector = {};
  if (touch == Touches().end()) {
    lockedToFingerId = -1;
    floorMovedDistance = 0;
    return;
  }
  float x = touch->position.x;
  if (isNew) {
    lockedToFingerId = touch->finger;
    lockedToFingerStartPosition = touch->position;
    kalmanFilter->Reset(x);
    lastX = x;
  } else {
    x = kalmanFilter->update(x, GameTime::guiDeltaTime);
    dragVector = ShapePull(lockedToFingerStartPosition, touch->position);
  }
  floorMovedDistance = Drag(x, unitsPerScreenPixel);
}

float TouchscreenControls::SensitivityScaleAccordingToScreenSize() {
  constexpr float usualWidth = 1.963f, usualDensity = 460;  // inches, dots an inch
  float density = engine::Screen::Density();
  float width = static_cast<float>(engine::Screen::Width()) / (density > 0 ? density : usualDensity);
  return width / usualWidth * ((width - usualWidth) * -0.24642158f + 1.25f);
}

// The mouse

void MouseControls::Start() { StartPointer(0.1f); }

void MouseControls::Update() {
  constexpr float unitsPerScreenPixel = 0.018f;
  using namespace engine::Input;
  floorMovedDistance = Drag(kalmanFilter->update(Pointer().x, GameTime::guiDeltaTime), unitsPerScreenPixel);
  if (isIgnoringControls) return;
  BaseControls::Update();
  if (IsWalkingForTime()) floorMovedDistance = WalkedDistance();
  if (Axis("Mouse X") != 0 || Held(engine::Input::Button::Primary)) lastTouchedTime = GameTime::guiTime;
  if (WentDown(engine::Input::Button::Primary)) lastMouseDownPosition = Pointer();
}

Vector2 MouseControls::DragVector() const {
  using namespace engine::Input;
  return Held(engine::Input::Button::Primary) ? ShapePull(lastMouseDownPosition, Pointer()) : Vector2();
}

// The spinner

void SpinnerControls::Start() {
  BaseControls::Start();
  ResetNextGuiControlSide();
  lastTouchedTime = GameTime::guiTime;
}

SpinnerControls::~SpinnerControls() { engine::Input::SetPointerLocked(false); }

void SpinnerControls::Update() {
  constexpr float stepsPerTurn = 0.2f;
  engine::Input::SetPointerLocked(!VexaUI::UIScreen::IsAnyOpen());  // pages need the pointer
  if (isIgnoringControls) return;
  BaseControls::Update();
  movedSinceLastGuiControlSide += engine::Input::Axis("Mouse X") * stepsPerTurn;
  if (engine::Input::Axis("Mouse X") != 0 || engine::Input::Held(engine::Input::Button::Primary))
    lastTouchedTime = GameTime::guiTime;
}

bool SpinnerControls::IsMovingFloor() const { return !IsPointerInsideUI(); }
float SpinnerControls::FloorMovedDistance() const {
  constexpr float unitsPerTurn = -0.29f;
  if (IsPointerInsideUI() || isIgnoringControls) return 0;
  return IsWalkingForTime() ? WalkedDistance()
                            : Sensitivity() * engine::Input::Axis("Mouse X") * Direction() * unitsPerTurn;
}
bool SpinnerControls::JustPressedRanWakeupButton() const {
  return !IsPointerInsideUI() && engine::Input::WentDown(engine::Input::Button::Primary);
}
float SpinnerControls::UntouchedForTime() const { return GameTime::guiTime - lastTouchedTime; }

BaseControls::NextGuiControlSides SpinnerControls::NextGuiControlSide() {
  float steps = std::trunc(movedSinceLastGuiControlSide);
  movedSinceLastGuiControlSide -= steps;
  if (steps == 0) return NextGuiControlSides::None;
  return steps > 0 ? NextGuiControlSides::Next : NextGuiControlSides::Previous;
}

// Which of them

ControlTypes::ControlTypeNames ControlTypes::GetControlTypeName() {
  if (RecordedGames::IsCurrentlyReplayingGame()) return ControlTypeNames::Playback;
  switch (engine::Device::Platform()) {
    case engine::Device::Kind::Editor: return ControlTypeNames::Mouse;
    case engine::Device::Kind::Desktop: return ControlTypeNames::Spinner;
    default: return ControlTypeNames::Touch;
  }
}

std::unique_ptr<BaseControls> ControlTypes::Make() {
  switch (GetControlTypeName()) {
    case ControlTypeNames::Mouse: return std::make_unique<MouseControls>();
    case ControlTypeNames::Spinner: return std::make_unique<SpinnerControls>();
    case ControlTypeNames::Playback: return RecordedGames::MakePlaybackControls();
    default: return std::make_unique<TouchscreenControls>();
  }
}
