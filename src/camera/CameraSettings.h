#pragma once
#include "camera/CameraFollow.h"
#include "collision/PlacementNotices.h"
#include "collision/TileTrackPath.h"
#include "collision/ZoneBehaviour.h"

/// A zone that changes how the camera follows the heroine.
class CameraSettings : public ZoneBehaviour, public INotifiedOnPlaceChunk, public ITileTrackEdited {
 public:
  enum class Settings { PlayerFollow, HeightLocked };
  enum class Behaviours { Normal, Save, Restore, NormalAndSave };

  /// Call it once a scene, when the camera is in place.
  static void Initialize();

  void Describe(Fields& fields) override;
  /// Applies the zone's settings, wherever she is.
  void ForceTrigger(bool snapToEndPosition);

  void OnPlaceChunk(const ChunkPlacement& chunk) override;
  void Mark(engine::Marks& marks) const override;
  const TileTrackPath& TrackPath() const override { return track; }

 protected:
  void OnEntered(Side) override;
  Arming ArmedFor() const override { return resetTriggerOnExit ? Arming::EachVisit : Arming::Once; }

 private:
  static Vector2 startGameScreenSize;

  Settings settings = Settings::PlayerFollow;
  Behaviours behaviour = Behaviours::Normal;
  bool resetTriggerOnExit = true;

  float playerFollowOffsetX = 2, playerFollowOffsetY = -1.5f;
  float playerFollowSpeedX = 1, playerFollowSpeedY = 1;
  CameraFollow::MinimumPositionValueOptions minimumPositionValueOption =
      CameraFollow::MinimumPositionValueOptions::Disable;
  TileTrackPath track;       // the view may ride along it in place of her height
  Curve pathTraversalCurve;  // seconds to the place on the track, 0 to 1

  float constantHeightY = 0;
  bool constantHeightYRelative = false;  // to the zone
  bool adjustYToKeepInView = true, adjustYToKeepInViewTop = true;

  bool zoom = false;
  float zoomTo = 4, zoomToTime = 0.8f;
  float zoomToMaxScreenWidth = 161.1f;  // pixels of the game; wider screens see enough as it is
};
