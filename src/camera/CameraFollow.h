#pragma once
#include "collision/TileTrackPath.h"
#include "engine/graphics/Camera.h"
#include "kit/SceneMemory.h"
#include "kit/Spawnable.h"

/// Places the main camera, late in each frame, when the heroine stands where she will be drawn.
///
/// Usually it keeps an offset from her, which changes gently. On top of that it can lead the way while she is dragged
/// against a wall, show a point or a group of objects, or leave her altogether for a point that somebody moves.
class CameraFollow : public Component, public OnlyOne<CameraFollow>, public engine::Unseen {
 public:
  struct StatesY;   // CameraFollowers.h: its height
  class StatesX;    // and its place sideways
  class ShowPoint;  // CameraShows.h
  class ShowGroup;
  class FollowPoint;
  class ZoomScaling;  // ZoomScaling.h

  /// The camera need not follow her back down: a minimum rises with her.
  enum class MinimumPositionValueOptions { LeaveAsIs, Enable, Disable };

  struct PlayerFollowSettings {
    float yOffset = -1.5f, xOffset = 0;  // of the camera from her
    float xSpeed = 1, ySpeed = 1;
    MinimumPositionValueOptions minimumPositionValueOption = MinimumPositionValueOptions::Disable;
    TileTrackPath track = {};       // its height takes the place of hers
    Curve pathTraversalCurve = {};  // seconds to the place on the track, 0 to 1
  };
  struct HeightLockSettings {
    float y = 0, ySpeed = 1;
    float xOffset = 0, xSpeed = 1;
    bool adjustYToKeepInView = true, adjustYToKeepInViewTop = true;  // moves when she would leave the view
  };

  CameraFollow();
  ~CameraFollow() override;

  void Describe(Fields& fields) override;
  void Mark(engine::Marks& marks) const override;

  // How it follows her. Refused while something is being shown.
  void PlayerFollow(const PlayerFollowSettings& settings, bool snapToEndPosition);
  void HeightLock(const HeightLockSettings& settings, bool snapToEndPosition);
  /// Keeps the height at which she landed last, and goes down with her where she would leave the view.
  void PlatformLock();
  void SetActiveVertical(bool active) { isActiveVertical = active; }  // otherwise it keeps its height
  bool IsActiveVertical() const { return isActiveVertical; }
  /// The room that she is in, from its left wall to its right one: the view shows little of the rock beside it, until
  /// her next life.
  void KeepInRoom(std::optional<Vector2> newRoom) { room = newRoom; }
  Vector3 WantToSeparateFromMainCharacter() const;
  float FollowPlayerCalculateMinimumHeight() const;  // the lowest bottom edge that the view can have

  // Settings are saved at a checkpoint and come back with a new life.
  void SaveSettings();
  void RestoreSettings(bool snapToSettings);
  void Reset();
  void Clear();  // as at the scene's start, saved ones too

  // Shows end with `StopShowingPoint` or a new life. A point is framed as if she stood there, a raw point is centred.
  void Show(Vector3 point, float time, bool scaleZoomToSaved);
  void Show(Vector3 endPosition, const std::vector<Ref<Spawnable>>& follow);
  void ShowRawPoint(Vector3 point, float time, bool doAnimation, bool scaleZoomToSaved);
  void ShowRawPoint(Vector3 point, float time, Easing easing, bool scaleZoomToSaved);
  /// The way back to where it would follow her, wherever she goes meanwhile. Then the show ends without a jump.
  void ShowWayBack(float time, bool scaleZoomToSaved);
  void SetShowPointOffset(Vector2 offset);
  void StopShowingPoint();
  bool HasReachedShowPoint() const;
  bool IsShowing() const;

  // Following a point, until the camera has travelled back to her
  void StartFollowingPoint(Vector2 p, bool moveGraduallyFromCurrentPosition, Vector2 endPosition);
  void SetFollowingPoint(Vector3 p);
  void SetFollowingPointMoveToEndPositionAmount(float f);  // 0 to 1
  void MoveToMainCharacterPosition(float velocityScale);
  bool IsMovingToMainCharacterPosition() const;

  void ScaleZoomTo(float zoomTo, float time);
  void ScaleZoomToSaved(float time);
  /// Pixels of the game that the screen shows.
  Vector2 GameScreenSize() const;

  void StopMoving();
  void CancelStopMoving();
  bool IsStoppedMoving() const { return !canMove; }

  /// Leads the way: the heroine reports how far she was dragged without getting on.
  void AddToHorizontalPush(float f);
  float HorizontalPush() const { return horizontalPush; }
  float LastHorizontalPushDelta() const { return lastHorizontalPushDelta; }

  void OnMainCharacterSpawn(float timeAlongTimeTrack);  // seconds after which the track goes on; -1: without it
  void OnMainCharacterTeleported();
  void OnMainCharacterLand();

 protected:
  void OnCreate() override;
  void OnLateStep() override;

 private:
  Vector3 Position() const { return object().Position(); }
  void MoveTo(Vector2 position) { object().SetPosition({position, Position().z}); }
  void SetX(float x) { MoveTo({x, Position().y}); }
  void SetY(float y) { MoveTo({Position().x, y}); }
  Vector3 HeroinePosition() const;  // without her, the camera's own
  float TargetHeight() const;
  Vector2 FramedHeroinePosition() const;
  Vector3 FindSavedPositionAfterRespawn(Vector3 point) const;
  bool RefusesBecauseShowing() const;
  void SnapToEndPosition();
  void DecayHorizontalPush();
  bool IsRoomInView() const;  // from wall to wall: then it need not lead her

  Curve verticalFollowDecelerationCurve, horizontalFollowDecelerationCurve;  // speed over the share of the distance
  Curve minimumPositionAnimationCurve;
  Curve horizontalPushDampCurve;
  Curve followPointStartFollowingCurve, followPointMoveToMainCharacterPosition;
  static constexpr float noLimit = -1;
  Vector2 viewLimitsMin{noLimit}, viewLimitsMax{noLimit};

  Ref<engine::Camera> camera;
  std::unique_ptr<StatesY> statesY;
  std::unique_ptr<StatesX> statesX;
  std::unique_ptr<ShowPoint> showPoint;
  std::unique_ptr<ShowGroup> showGroup;
  std::unique_ptr<FollowPoint> followPoint;
  std::unique_ptr<ZoomScaling> zoomScaling;

  TileTrackPath track;
  Curve pathTraversalCurve;
  std::unique_ptr<TileTrack> tileTrack;  // none: it follows her
  float tileTrackStartFollowTime = 0;

  bool canMove = true, isActiveVertical = true;
  Vector3 followedPosition;  // also while something is shown
  std::optional<Vector2> room;
  static constexpr float horizontalPushClampToZero = 0.01f;
  float horizontalPush = 0, lastHorizontalPushDelta = 0;
  float horizontalPushAcc = 0;  // collected before the camera starts to lead
};
