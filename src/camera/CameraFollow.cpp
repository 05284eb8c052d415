#include "camera/CameraFollow.h"

#include "camera/CameraFollowers.h"
#include "camera/CameraShows.h"
#include "camera/ZoomScaling.h"
#include "engine/device/Screen.h"
#include "heroine/Heroine.h"
#include "kit/GameTime.h"
#include "kit/MiscMethods.h"

CameraFollow::CameraFollow() = default;
CameraFollow::~CameraFollow() = default;

void CameraFollow::Describe(Fields& fields) {
  MEMBERS(fields, verticalFollowDecelerationCurve);
  MEMBERS(fields, horizontalFollowDecelerationCurve);
  MEMBERS(fields, minimumPositionAnimationCurve);
  MEMBERS(fields, horizontalPushDampCurve);
  MEMBERS(fields, followPointStartFollowingCurve);
  MEMBERS(fields, followPointMoveToMainCharacterPosition);
  MEMBERS(fields, viewLimitsMin, viewLimitsMax);
}

void CameraFollow::Mark(engine::Marks& marks) const {
  marks.Outline({Position(), {7.8f, 10.8f, 0}});  // seen on every screen
  MiscMethods::DrawCameraSafeArea(*camera, marks);
}

void CameraFollow::OnCreate() {
  SetInstance(this);
  camera = &object().Require<engine::Camera>();
  statesY = std::make_unique<StatesY>(*this);
  statesX = std::make_unique<StatesX>(*this);
  showPoint = std::make_unique<ShowPoint>(*this);
  showGroup = std::make_unique<ShowGroup>(*this);
  zoomScaling = std::make_unique<ZoomScaling>(*camera);
  followPoint = std::make_unique<FollowPoint>(*this);
  OnMainCharacterSpawn(-1);
}

void CameraFollow::OnLateStep() {
  if (!canMove) return;
  const Heroine* heroine = Heroine::Instance();  // shows go on without her
  if (heroine) DecayHorizontalPush();
  if (followPoint->IsEnabled()) {
    zoomScaling->Update();
    followPoint->Update();
  } else {  // the later ones have the last word
    if (heroine && isActiveVertical) statesY->Update();
    if (heroine) statesX->Update();
    followedPosition = Position();
    showPoint->Update();
    showGroup->Update();
    zoomScaling->Update();
  }
  SetX(Position().x + horizontalPush);
}

Vector3 CameraFollow::HeroinePosition() const {
  Heroine* heroine = Heroine::Instance();
  return heroine ? heroine->object().Position() : Position();
}

float CameraFollow::TargetHeight() const {
  if (!tileTrack) return HeroinePosition().y;
  float t = pathTraversalCurve.At(GameTime::time - tileTrackStartFollowTime);
  return track.EvaluatePositionAtTileTrack(*tileTrack, t).y;
}

// Following her

bool CameraFollow::IsShowing() const { return showPoint->IsActive() || showGroup->IsActive(); }

bool CameraFollow::RefusesBecauseShowing() const {
  if (IsShowing()) Logging::LogWarning("ignoring because we're showing a point or group");
  return IsShowing();
}

void CameraFollow::PlayerFollow(const PlayerFollowSettings& settings, bool snapToEndPosition) {
  if (RefusesBecauseShowing()) return;
  track = settings.track;
  pathTraversalCurve = settings.pathTraversalCurve;
  tileTrack = track.Build();
  tileTrackStartFollowTime = GameTime::time;
  statesY->SwitchTo<StatesY::FollowPlayer>(settings.yOffset, settings.ySpeed, settings.minimumPositionValueOption);
  statesX->Follow(settings.xOffset, settings.xSpeed);
  if (snapToEndPosition) SnapToEndPosition();
}

void CameraFollow::HeightLock(const HeightLockSettings& settings, bool snapToEndPosition) {
  if (RefusesBecauseShowing()) return;
  tileTrack.reset();
  statesY->SwitchTo<StatesY::HeightLocked>(settings.y, settings.ySpeed, settings.adjustYToKeepInView,
                                           settings.adjustYToKeepInViewTop);
  statesX->Follow(settings.xOffset, settings.xSpeed);
  if (snapToEndPosition) SnapToEndPosition();
}

void CameraFollow::PlatformLock() {
  if (RefusesBecauseShowing()) return;
  tileTrack.reset();
  statesY->SwitchTo<StatesY::PlatformLocked>();
}

void CameraFollow::SnapToEndPosition() {
  statesX->SnapToEndPosition();
  statesY->Current().SnapToEndPosition();
}

Vector3 CameraFollow::WantToSeparateFromMainCharacter() const {
  return {statesX->WantToSeparateFromMainCharacterX(), statesY->Current().WantToSeparateFromMainCharacterY(), 0};
}

Vector2 CameraFollow::FramedHeroinePosition() const {
  return Flat(HeroinePosition() + WantToSeparateFromMainCharacter());
}

// Where the camera would stand if she came to life at that point.
Vector3 CameraFollow::FindSavedPositionAfterRespawn(Vector3 point) const {
  return point + Vector3(statesX->SavedWantToSeparateFromMainCharacterX(),
                         statesY->lastSavedState->SavedWantToSeparateFromMainCharacterY(), 0);
}

float CameraFollow::FollowPlayerCalculateMinimumHeight() const {
  if (statesY->Is<StatesY::FollowPlayer>())
    return statesY->stateMachine.Find<StatesY::FollowPlayer>()->CalculateMinimumPosition();
  Logging::LogError("Not in FollowPlayer mode");
  return -1;
}

void CameraFollow::SaveSettings() {
  statesY->SaveSettings();
  statesX->SaveSettings();
  zoomScaling->SaveSettings();
}

void CameraFollow::RestoreSettings(bool snapToSettings) {
  statesY->RestoreSettings(snapToSettings);
  statesX->RestoreSettings(snapToSettings);
  zoomScaling->RestoreSettings(snapToSettings);
}

void CameraFollow::Reset() { statesY->Current().Reset(); }

void CameraFollow::Clear() {
  statesY->Clear();
  statesX->Clear();
  zoomScaling->Clear();
}

void CameraFollow::OnMainCharacterSpawn(float timeAlongTimeTrack) {
  room.reset();
  horizontalPush = lastHorizontalPushDelta = 0;
  if (timeAlongTimeTrack < 0) tileTrack.reset();
  tileTrackStartFollowTime = GameTime::time - timeAlongTimeTrack;
  RestoreSettings(true);
  showPoint->Deactivate();
  showGroup->Deactivate();
}

void CameraFollow::OnMainCharacterTeleported() {
  horizontalPush = 0;
  statesY->Current().OnMainCharacterTeleported();
  statesX->OnMainCharacterTeleported();
}

void CameraFollow::OnMainCharacterLand() { statesY->Current().OnMainCharacterLand(); }

void CameraFollow::StopMoving() {
  if (!canMove) Logging::LogError("already can't move");
  canMove = false;
}

void CameraFollow::CancelStopMoving() {
  if (canMove) Logging::LogError("can already move");
  canMove = true;
}

// Shows

void CameraFollow::Show(Vector3 point, float time, bool scaleZoomToSaved) {
  ShowRawPoint(FindSavedPositionAfterRespawn(point), time, Easing::Linear, scaleZoomToSaved);
}

void CameraFollow::ShowRawPoint(Vector3 point, float time, bool doAnimation, bool scaleZoomToSaved) {
  ShowRawPoint(point, time, Easing::Linear, scaleZoomToSaved);
  if (!doAnimation) showPoint->Jump();
}

void CameraFollow::ShowRawPoint(Vector3 point, float time, Easing easing, bool scaleZoomToSaved) {
  tileTrack.reset();
  showGroup->Deactivate();
  showPoint->Show(point, time, easing);
  if (scaleZoomToSaved) ScaleZoomToSaved(0.5f);
}

void CameraFollow::ShowWayBack(float time, bool scaleZoomToSaved) {
  ShowRawPoint(followedPosition, time, true, scaleZoomToSaved);
  showPoint->GoHome();
}

void CameraFollow::Show(Vector3 endPosition, const std::vector<Ref<Spawnable>>& follow) {
  tileTrack.reset();
  showGroup->Show(endPosition, follow);
  ScaleZoomToSaved(0.5f);
}

void CameraFollow::SetShowPointOffset(Vector2 offset) { showPoint->SetOffset(offset); }

void CameraFollow::StopShowingPoint() {
  tileTrack.reset();
  showGroup->Deactivate();
  showPoint->Deactivate();
}

bool CameraFollow::HasReachedShowPoint() const { return showPoint->IsFinished() || showGroup->IsFinished(); }

void CameraFollow::StartFollowingPoint(Vector2 p, bool moveGraduallyFromCurrentPosition, Vector2 endPosition) {
  followPoint->StartFollowingPoint(p, moveGraduallyFromCurrentPosition, endPosition);
}
void CameraFollow::SetFollowingPoint(Vector3 p) { followPoint->point = Flat(p); }
void CameraFollow::SetFollowingPointMoveToEndPositionAmount(float f) { followPoint->moveToEndPositionAmount = f; }
void CameraFollow::MoveToMainCharacterPosition(float velocityScale) {
  followPoint->MoveToMainCharacterPosition(velocityScale);
}
bool CameraFollow::IsMovingToMainCharacterPosition() const { return followPoint->IsMovingToMainCharacter(); }

// Zoom

void CameraFollow::ScaleZoomTo(float zoomTo, float time) { zoomScaling->ScaleTo(zoomTo, time); }
void CameraFollow::ScaleZoomToSaved(float time) { zoomScaling->ScaleToSaved(time); }

Vector2 CameraFollow::GameScreenSize() const {
  const engine::ScreenOverride* screen = camera->Override();
  return Vector2(engine::Screen::Width(), engine::Screen::Height()) / (camera->zoom * (screen ? screen->scale : 1));
}

// Leading the way

bool CameraFollow::IsRoomInView() const { return room && room->y - room->x <= Heroine::Instance()->CameraBounds().x; }

void CameraFollow::AddToHorizontalPush(float f) {
  constexpr float startsAfter = 1.4f, largest = 1.12f;
  if (IsRoomInView()) return;
  float before = horizontalPush;
  if (before == 0 || Sign(f) == Sign(before)) {
    if (std::abs(horizontalPushAcc) > startsAfter)
      horizontalPush = Clamp(before + (1 - horizontalPushDampCurve.At(std::abs(before))) * f, -largest, largest);
    else
      horizontalPushAcc += f;
  } else if (std::abs(f) >= std::abs(before) || std::abs(before + f) <= horizontalPushClampToZero) {
    horizontalPush = horizontalPushAcc = 0;
  } else {
    horizontalPush += f;
  }
  lastHorizontalPushDelta = horizontalPush - before;
}

void CameraFollow::DecayHorizontalPush() {
  lastHorizontalPushDelta = 0;
  if (Heroine::Instance()->IsFloorDragging() || std::abs(horizontalPush) <= horizontalPushClampToZero) return;
  float share = 0.1f + 0.1f * InverseLerp(0.016f, 0.066f, GameTime::deltaTime);  // more in longer frames
  AddToHorizontalPush(-horizontalPush * share);
}
