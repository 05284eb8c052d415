#include "camera/CameraShows.h"

#include "kit/GameTime.h"
#include "kit/MiscMethods.h"

// A point

void CameraFollow::ShowPoint::Show(Vector3 endPosition, float duration, Easing easing) {
  now = {.isActive = true,
         .easing = easing,
         .startTime = GameTime::time,
         .duration = std::max(0.001f, duration),
         .startPosition = Flat(cameraFollow.Position()),
         .endPosition = Flat(endPosition),
         .offsetTarget = now.offsetTarget,
         .offsetCurrent = now.offsetCurrent};
}

void CameraFollow::ShowPoint::Update() {
  if (!now.isActive) return;
  if (now.goesHome) now.endPosition = Flat(cameraFollow.followedPosition);
  float progress = std::min(1.0f, (GameTime::time - now.startTime) / now.duration);
  progress = engine::Easings::Interpolate(progress, now.easing);
  if (now.doAnimation) {
    constexpr float offsetSpeed = 6;
    float share = Clamp(GameTime::deltaTime * offsetSpeed, 0.0001f, 0.9f);
    now.offsetCurrent = Lerp(now.offsetCurrent, now.offsetTarget, share);
    cameraFollow.MoveTo(Lerp(now.startPosition, now.endPosition, progress) + now.offsetCurrent);
  } else {
    cameraFollow.MoveTo(now.endPosition);
  }
  if (progress >= 1) now.isFinished = true;
}

// A group

void CameraFollow::ShowGroup::Show(Vector3 newEndPosition, const std::vector<Ref<Spawnable>>& newFollow) {
  isActive = true;
  isFinished = false;
  endPosition = Flat(cameraFollow.FindSavedPositionAfterRespawn(newEndPosition));
  lastSetPosition = Flat(cameraFollow.Position());
  follow = newFollow;
}

void CameraFollow::ShowGroup::Deactivate() {
  isActive = isFinished = false;
  follow.clear();
}

Vector3 CameraFollow::ShowGroup::FindCenter() const {
  Vector3 sum{};
  for (const auto& member : follow) sum += member->object().Position();
  return sum / static_cast<float>(follow.size());
}

void CameraFollow::ShowGroup::Update() {
  constexpr float near = 0.6f, speed = 6.5f;
  if (!isActive) return;
  std::erase_if(follow,
                [](const auto& member) { return !member || (member->IsManagedByPool() && member->IsDespawned()); });
  if (!follow.empty()) {
    Vector2 step = Flat(cameraFollow.FindSavedPositionAfterRespawn(FindCenter())) - lastSetPosition;
    if (glm::length(step) > 1) step = Normalized(step);
    if (glm::distance(lastSetPosition, endPosition) > near)
      lastSetPosition += step * GameTime::deltaTime * speed;
    else
      isFinished = true;
  }
  cameraFollow.MoveTo(lastSetPosition);
}

// A point that moves

void CameraFollow::FollowPoint::StartFollowingPoint(Vector2 newPoint, bool moveGradually, Vector2 newEndPosition) {
  isEnabled = true;
  point = newPoint;
  moveGraduallyFromCurrentPosition = moveGradually;
  endPosition = newEndPosition;
  moveToEndPositionAmount = 0;
  startPosition = windowPosition = Flat(cameraFollow.Position());
  startTime = GameTime::time;
}

void CameraFollow::FollowPoint::MoveToMainCharacterPosition(float velocityScale) {
  constexpr float velocity = 22.5f;
  float distance = glm::distance(Flat(cameraFollow.Position()), cameraFollow.FramedHeroinePosition());
  isReturning = true;
  startedReturningTime = GameTime::time;
  returningTime = distance / (velocity * velocityScale);
}

void CameraFollow::FollowPoint::Update() {
  KeepPointInWindow();
  Vector2 position = windowPosition;
  if (moveGraduallyFromCurrentPosition) {
    float seconds = std::min(1.0f, GameTime::time - startTime);
    position = Lerp(startPosition, position, cameraFollow.followPointStartFollowingCurve.At(seconds));
  }
  float share = cameraFollow.followPointMoveToMainCharacterPosition.At(moveToEndPositionAmount);
  position = Lerp(position, endPosition, share);
  cameraFollow.MoveTo(isReturning ? BlendTowardsMainCharacter(position) : position);
}

Vector2 CameraFollow::FollowPoint::BlendTowardsMainCharacter(Vector2 position) {
  float progress = (GameTime::time - startedReturningTime) / returningTime;
  if (!(progress < 1)) {  // also when there was no distance to go
    isReturning = isEnabled = false;
    progress = 1;
  }
  return Lerp(position, cameraFollow.FramedHeroinePosition(),
              cameraFollow.followPointMoveToMainCharacterPosition.At(progress));
}

namespace {

// How far the window must move so that a point at that distance from its middle stays inside: not at all near the
// middle, gently further out, and firmly at the edge.
float FindPull(float distance, float inner, float outer) {
  float away = std::abs(distance);
  if (away <= inner) return 0;
  float smoothing = Lerp(1, 0.3f, InverseLerp(inner, outer, away));
  float pull = away >= outer ? away - outer : MiscMethods::Damp(inner, away, smoothing, GameTime::deltaTime) - inner;
  return std::copysign(pull, distance);
}

}  // namespace

void CameraFollow::FollowPoint::KeepPointInWindow() {
  constexpr float belowTop = 1;
  Vector2 half = Flat(MiscMethods::CalculateCameraBounds(1, 0.5f, *cameraFollow.camera).extents);
  Vector2 outer = half - Vector2(0.85f, 0), inner = half - Vector2(1.85f, 1);
  Vector2 distance = point - windowPosition - Vector2(0, half.y - belowTop);
  windowPosition += Vector2(FindPull(distance.x, inner.x, outer.x), FindPull(distance.y, inner.y, outer.y));
}
