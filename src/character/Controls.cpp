#include "character/Controls.h"

#include "engine/files/Preferences.h"
#include "engine/input/Input.h"
#include "engine/scene/Component.h"
#include "frame/GameTime.h"
#include "frame/Logging.h"

using engine::Input::Touches;

float KalmanFilter::update(float measurement) {
  if (!isEnabled) return measurement;
  if (std::exchange(needsReset, false)) {
    Reset(measurement);
    return measurement;
  }
  float gain = (P + Q) / (P + Q + R);
  P = R * (P + Q) / (P + Q + R);
  return X += gain * (measurement - X);
}

void KalmanFilter::Reset(float x) {
  X = x;
  P = startP;
}

void KalmanFilter::SetEnabled(bool enabled) {
  if (enabled != isEnabled) isEnabled = needsReset = enabled;
}

// The player's settings belong to the save; these are their defaults.
float BaseControls::Sensitivity() {
  UNBUILT();
  constexpr float moveSpeed = 2;
  return engine::Lerp(0.5f, 1.75f, moveSpeed * 0.25f);
}
float BaseControls::Direction() {
  UNBUILT();
  constexpr bool invertControls = true;
  return invertControls ? -1 : 1;
}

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
static bool IsPointerInsideUI() {
  UNBUILT();
  return false;
}

void TouchscreenControls::Start() {
  BaseControls::Start();
  using namespace engine::Preferences;
  kalmanFilter =
      std::make_unique<KalmanFilter>(engine::Input::Pointer().x, 1, Float("kalmanQ", 0.014f), Float("kalmanR", 0.066f));
  kalmanFilter->SetEnabled(Int("kalmanIsEnabled", 1) != 0);
  lastFingerX = engine::Input::Pointer().x;
  floorMovedDistance = 0;
  lastTouchedTime = GameTime::guiTime;
  lockedToFingerId = -1;
}

void TouchscreenControls::Update() {
  BaseControls::Update();
  if (!Touches().empty() || IsWalkingForTime()) lastTouchedTime = GameTime::guiTime;
  if (IsWalkingForTime()) {
    floorMovedDistance = WalkedDistance();
    lastFingerX = 0;
  } else {
    FollowFinger();
  }
}

void TouchscreenControls::FollowFinger() {
  bool isNew = lockedToFingerId == -1;
  auto touch = std::find_if(Touches().begin(), Touches().end(), [&](const engine::Touch& t) {
    return isNew ? t.phase == engine::TouchPhase::Began : t.finger == lockedToFingerId;
  });
  if (touch == Touches().end()) {
    lockedToFingerId = -1;
    floorMovedDistance = lastFingerX = 0;
    dragVector = {};
    return;
  }
  float x = touch->position.x;
  if (isNew) {
    lockedToFingerId = touch->finger;
    lockedToFingerStartPosition = touch->position;
    kalmanFilter->Reset(x);
    lastFingerX = x;
    dragVector = {};
  } else {
    x = kalmanFilter->update(x);
    constexpr float fullPull = 350;  // pixels
    engine::Vector2 pull = (lockedToFingerStartPosition - touch->position) * Direction() / fullPull;
    float length = std::min(1.0f, glm::length(pull));
    dragVector = engine::Normalized(pull) * std::sin(length * engine::pi * 0.5f) * 1.5f;
  }
  constexpr float unitsPerScreenPixel = 0.01f;
  floorMovedDistance = isIgnoringControls ? 0 : Sensitivity() * (x - lastFingerX) * unitsPerScreenPixel * Direction();
  lastFingerX = x;
}

bool TouchscreenControls::IsMovingFloor() const {
  return !IsPointerInsideUI() && (engine::Input::Held(engine::Button::Primary) || IsWalkingForTime());
}
float TouchscreenControls::FloorMovedDistance() const { return IsPointerInsideUI() ? 0 : floorMovedDistance; }
bool TouchscreenControls::JustPressedRanWakeupButton() const {
  return !IsPointerInsideUI() && engine::Input::WentDown(engine::Button::Primary);
}
float TouchscreenControls::UntouchedForTime() const { return GameTime::guiTime - lastTouchedTime; }

std::unique_ptr<BaseControls> ControlTypes::Make() {
  UNBUILT();  // the other schemes: mouse, spinner, playback
  return std::make_unique<TouchscreenControls>();
}
