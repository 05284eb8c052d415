#pragma once
#include "camera/CameraFollow.h"

/// Takes the camera to a point and holds it there.
class CameraFollow::ShowPoint {
 public:
  explicit ShowPoint(CameraFollow& cameraFollow) : cameraFollow(cameraFollow) {}

  void Show(Vector3 endPosition, float duration, Easing easing);
  void Jump() { now.doAnimation = false; }  // it still counts as reached only when the time is over
  void GoHome() { now.goesHome = true; }
  void Update();
  void Deactivate() { now = {}; }
  void SetOffset(Vector2 offset) { now.offsetTarget = offset; }
  bool IsActive() const { return now.isActive; }
  bool IsFinished() const { return now.isFinished; }

 private:
  CameraFollow& cameraFollow;
  struct {
    bool isActive = false, isFinished = false, doAnimation = true, goesHome = false;
    Easing easing = Easing::Linear;
    float startTime = 0, duration = 0;
    Vector2 startPosition{}, endPosition{};
    Vector2 offsetTarget{}, offsetCurrent{};
  } now;
};

/// Follows the middle of some objects until it comes near their destination.
class CameraFollow::ShowGroup {
 public:
  explicit ShowGroup(CameraFollow& cameraFollow) : cameraFollow(cameraFollow) {}

  void Show(Vector3 newEndPosition, const std::vector<Ref<Spawnable>>& newFollow);
  void Update();
  void Deactivate();
  bool IsActive() const { return isActive; }
  bool IsFinished() const { return isFinished; }

 private:
  Vector3 FindCenter() const;

  CameraFollow& cameraFollow;
  bool isActive = false, isFinished = false;
  Vector2 endPosition{}, lastSetPosition{};
  std::vector<Ref<Spawnable>> follow;
};

/// For cutscenes: keeps a moving point inside the middle of the view, drifts towards an end position as far as it is
/// told, and at last travels back to the heroine.
class CameraFollow::FollowPoint {
 public:
  explicit FollowPoint(CameraFollow& cameraFollow) : cameraFollow(cameraFollow) {}

  void StartFollowingPoint(Vector2 newPoint, bool moveGradually, Vector2 newEndPosition);
  void MoveToMainCharacterPosition(float velocityScale);
  void Update();
  bool IsEnabled() const { return isEnabled; }
  bool IsMovingToMainCharacter() const { return isReturning; }

  Vector2 point{};
  float moveToEndPositionAmount = 0;

 private:
  void KeepPointInWindow();
  Vector2 BlendTowardsMainCharacter(Vector2 position);

  CameraFollow& cameraFollow;
  bool isEnabled = false, isReturning = false;
  bool moveGraduallyFromCurrentPosition = false;
  Vector2 startPosition{}, windowPosition{}, endPosition{};
  float startTime = 0, startedReturningTime = 0, returningTime = 0;
};
