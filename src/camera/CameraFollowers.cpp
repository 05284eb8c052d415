#include "camera/CameraFollowers.h"

#include "heroine/Heroine.h"
#include "kit/GameTime.h"
#include "kit/MiscMethods.h"

using StatesY = CameraFollow::StatesY;

namespace {

Heroine& She() { return *Heroine::Instance(); }

// While she is in the air the view changes more slowly.
constexpr float airborneSlowness = 0.45f;
float Slowness() { return She().IsFallingOrDyingFalling() || She().IsBouncingOffEnemy() ? airborneSlowness : 1; }

}  // namespace

void AdvancingOffset::Advance(float distance, const Curve& decelerationCurve) {
  float progress = total == 0 ? 0 : 1 - std::abs(remaining / total);
  float step = std::min(distance * decelerationCurve.At(progress), std::abs(remaining)) * Sign(remaining);
  current += step;
  remaining -= step;
}

// Height

constexpr float defaultYOffset = -1.5f, defaultYSpeed = 1;

StatesY::StatesY(CameraFollow& cameraFollow) : StatesOf(cameraFollow) {
  Start<FollowPlayer>(defaultYOffset, defaultYSpeed, MinimumPositionValueOptions::Disable);
  lastSavedState = &Current();
}

void StatesY::SaveSettings() {
  Current().SaveSettings();
  lastSavedState = &Current();
}

void StatesY::RestoreSettings(bool snapToSettings) {
  if (lastSavedState == stateMachine.Find<HeightLocked>())
    Enter<HeightLocked>();
  else if (lastSavedState == stateMachine.Find<PlatformLocked>())
    Enter<PlatformLocked>();
  else
    Enter<FollowPlayer>();
  if (Current().TakeArguments()) Current().RestoreSettings(snapToSettings);
}

void StatesY::Clear() {
  mainObject.SetY(mainObject.Position().y + defaultYOffset);
  SwitchTo<FollowPlayer>(defaultYOffset, defaultYSpeed, MinimumPositionValueOptions::Disable);
  SaveSettings();
}

void StatesY::BaseState::Advance(float speed) {
  if (She().IsDying()) return;
  offset.Advance(speed * ySpeed * GameTime::deltaTime, Controller().verticalFollowDecelerationCurve);
}

void StatesY::FollowPlayer::Initialize(float yOffset, float newYSpeed, MinimumPositionValueOptions option) {
  if (option != MinimumPositionValueOptions::LeaveAsIs)
    useMinimumPositionY = option == MinimumPositionValueOptions::Enable;
  // Coming from another mode the minimum starts again at her height.
  if (!useMinimumPositionY || (option == MinimumPositionValueOptions::Enable && Machine().stateMachine.previousState()))
    minimumPositionY = none;
  ySpeed = newYSpeed;
  wanted = yOffset;
  offset.Set(Controller().Position().y - Target());
  offset.AdvanceTo(wanted);
}

// Below the minimum the target sinks ever more slowly.
float StatesY::FollowPlayer::Target() const {
  float y = Controller().TargetHeight();
  if (!useMinimumPositionY || y > minimumPositionY) return y;
  float lowest = minimumPositionY - minimumPositionHeight;
  float share = Controller().minimumPositionAnimationCurve.At(InverseLerp(lowest, minimumPositionY, y));
  return Lerp(lowest, minimumPositionY, share);
}

void StatesY::FollowPlayer::update(float) {
  constexpr float speed = 3, minimumBelowHer = 1.5f;
  if (useMinimumPositionY) minimumPositionY = std::max(minimumPositionY, Controller().TargetHeight() - minimumBelowHer);
  Advance(speed * Slowness());
  Place();
}

void StatesY::FollowPlayer::SnapToEndPosition() {
  offset.Set(wanted);
  Place();
}

void StatesY::FollowPlayer::RestoreSettings(bool snapToSettings) {
  if (!snapToSettings) return Initialize(saved.wanted, ySpeed, MinimumPositionValueOptions::LeaveAsIs);
  wanted = saved.wanted;
  useMinimumPositionY = saved.useMinimumPositionY;
  minimumPositionY = none;
  ySpeed = 1;
  SnapToEndPosition();
}

float StatesY::FollowPlayer::CalculateMinimumPosition() {
  if (halfViewHeight == 0) halfViewHeight = Controller().camera->HalfHeight();
  return minimumPositionY - minimumPositionHeight + wanted - halfViewHeight;
}

void StatesY::HeightLocked::Initialize(float lockToHeight, float newYSpeed, bool keepInView, bool keepInViewTop) {
  yTarget = lockToHeight;
  ySpeed = newYSpeed;
  adjustYToKeepInView = keepInView;
  adjustYToKeepInViewTop = keepInViewTop;
  AimFrom(Controller().Position().y);
}

void StatesY::HeightLocked::AimFrom(float y) {
  Controller().SetY(y);
  offset.Set(y - yTarget);
  offset.AdvanceTo(0);
}

void StatesY::HeightLocked::update(float) {
  constexpr float speed = 6;
  Advance(speed * (She().IsFallingOrDyingFalling() ? airborneSlowness : 1));
  Controller().SetY(yTarget + offset.current);
  KeepInView();
}

void StatesY::HeightLocked::KeepInView() {
  constexpr float margin = 2;
  float reach = She().CameraBounds().y * 0.5f - margin;
  float above = Controller().HeroinePosition().y - Controller().Position().y;
  if (adjustYToKeepInView && above < -reach) AimFrom(Controller().HeroinePosition().y + reach);
  if (adjustYToKeepInViewTop && above > reach) AimFrom(Controller().HeroinePosition().y - reach);
}

void StatesY::HeightLocked::SnapToEndPosition() {
  offset.Set(0);
  Controller().SetY(yTarget);
}

void StatesY::HeightLocked::SaveSettings() {
  constexpr float feet = 1.1f;
  saved = {yTarget, Controller().HeroinePosition().y - feet};
}

void StatesY::HeightLocked::RestoreSettings(bool snapToSettings) {
  yTarget = saved.yTarget;
  snapToSettings ? SnapToEndPosition() : AimFrom(Controller().Position().y);
}

void StatesY::PlatformLocked::update(float deltaTime) {
  constexpr float speed = 8 * 0.4f, lowestPlace = 2;  // units a second, above the lower edge
  float y = Controller().Position().y, floorLine = y - She().CameraBounds().y * 0.5f + lowestPlace;
  if (Controller().HeroinePosition().y <= floorLine) yTarget = floorLine;
  float distance = yTarget - y;
  float step = Controller().verticalFollowDecelerationCurve.At(std::abs(distance)) * speed * deltaTime;
  Controller().SetY(y + Clamp(distance, -step, step));
}

void StatesY::PlatformLocked::OnMainCharacterLand() {
  constexpr float smallStep = 2.5f;
  float y = Controller().HeroinePosition().y + yOffset;
  if (std::abs(y - yTarget) > smallStep) yTarget = y;
}

void StatesY::PlatformLocked::Reset() {
  yTarget = Controller().HeroinePosition().y + yOffset;
  SnapToEndPosition();
}

// Sideways

void CameraFollow::StatesX::Follow(float xOffset, float speed) {
  wanted = xOffset;
  speedX = speed;
  offset.AdvanceTo(wanted);
}

void CameraFollow::StatesX::Update() {
  constexpr float speed = 3, fast = 2;  // units a second
  float calm = InverseLerp(fast, 0, She().CameraMovementVelocity());
  if (!She().IsDying())
    offset.Advance(speed * speedX * calm * Slowness() * GameTime::deltaTime,
                   cameraFollow.horizontalFollowDecelerationCurve);
  GoIntoRoom();
  Place();
  KeepWithinViewLimits();
}

// The view glides to its place in a room, but is there at once when her life begins in it. Once a room is wholly in
// view, it stands still, however she runs, unless she would leave the picture.
void CameraFollow::StatesX::GoIntoRoom() {
  constexpr float pace = 4;  // a second
  float target = FindRoomOffsetTarget();
  if (cameraFollow.IsRoomInView() && cameraFollow.room == lastRoom) roomOffset += target - roomOffsetTarget;
  float share = std::exchange(hasSnapped, false) ? 1 : std::min(1.0f, pace * GameTime::deltaTime);
  roomOffset += (target - roomOffset) * share;
  roomOffsetTarget = target;
  lastRoom = cameraFollow.room;
}

// At a wall she walks on alone, and a room that is smaller than the view stands in its middle.
float CameraFollow::StatesX::FindRoomOffsetTarget() const {
  constexpr float rock = 0.17f;     // share of the view, on each side
  constexpr float rounding = 0.1f;  // she may stand at its wall
  constexpr float margin = 0.9f;    // between her middle and the edge of the picture
  if (!cameraFollow.room) return 0;
  Vector2 room = *cameraFollow.room;
  float her = cameraFollow.HeroinePosition().x;
  if (her < room.x - rounding || her > room.y + rounding) return roomOffset;  // she has just been taken elsewhere
  float x = her + offset.current, half = She().CameraBounds().x * (0.5f - rock);
  if (!cameraFollow.IsRoomInView()) return Clamp(x, room.x + half, room.y - half) - x;
  float reach = cameraFollow.camera->View().extents.x - margin;
  return Clamp((room.x + room.y) / 2, her - reach, her + reach) - x;
}

// A view larger than the limits keeps to the right and upper ones.
void CameraFollow::StatesX::KeepWithinViewLimits() {
  Vector2 place = Flat(cameraFollow.Position()), half = She().CameraBounds() * 0.5f, moved = place;
  for (int axis = 0; axis < 2; ++axis) {
    float min = cameraFollow.viewLimitsMin[axis], max = cameraFollow.viewLimitsMax[axis];
    if (min != noLimit && place[axis] - half[axis] < min) moved[axis] = min + half[axis];
    if (max != noLimit && place[axis] + half[axis] > max) moved[axis] = max - half[axis];
  }
  cameraFollow.MoveTo(moved);
}

void CameraFollow::StatesX::SnapToEndPosition() {
  offset.Set(wanted);
  roomOffset = roomOffsetTarget = 0;  // that was another room
  hasSnapped = true;
  Place();
}

void CameraFollow::StatesX::Clear() {
  offset.Set(0);
  Place();
  SaveSettings();
}

void CameraFollow::StatesX::RestoreSettings(bool snapToSettings) {
  if (!snapToSettings) return Follow(saved, speedX);
  wanted = saved;
  speedX = 1;
  SnapToEndPosition();
}
