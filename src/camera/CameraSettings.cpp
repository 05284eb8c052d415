#include "camera/CameraSettings.h"

#include "engine/device/Device.h"
#include "engine/device/Screen.h"

Vector2 CameraSettings::startGameScreenSize;

void CameraSettings::Initialize() {
  if (CameraFollow* camera = CameraFollow::Instance()) startGameScreenSize = camera->GameScreenSize();
}

void CameraSettings::Describe(Fields& fields) {
  MEMBERS(fields, settings, behaviour, resetTriggerOnExit);
  MEMBERS(fields, playerFollowOffsetX, playerFollowOffsetY);
  MEMBERS(fields, playerFollowSpeedX, playerFollowSpeedY);
  MEMBERS(fields, minimumPositionValueOption);
  track.Describe(fields);
  MEMBERS(fields, pathTraversalCurve);
  MEMBERS(fields, constantHeightY, constantHeightYRelative);
  MEMBERS(fields, adjustYToKeepInView, adjustYToKeepInViewTop);
  MEMBERS(fields, zoom, zoomTo, zoomToTime, zoomToMaxScreenWidth);
}

void CameraSettings::OnPlaceChunk(const ChunkPlacement& chunk) {
  if (!chunk.flip) return;
  playerFollowOffsetX = -playerFollowOffsetX;
  track.displacement.x = -track.displacement.x;
}

void CameraSettings::Mark(engine::Marks& marks) const {
  ZoneBehaviour::Mark(marks);
  ITileTrackEdited::Mark(marks);
}

void CameraSettings::OnEntered(Side) {
  if (!CameraFollow::Instance()) return;
  CameraFollow& camera = *CameraFollow::Instance();
  if (behaviour == Behaviours::Restore) return camera.RestoreSettings(false);
  if (behaviour != Behaviours::Save) ForceTrigger(HasAppearedAroundHer());
  if (behaviour != Behaviours::Normal) camera.SaveSettings();
}

/// A wide screen shows enough of what lies ahead.
static bool IsScreenNarrow() {
  using engine::Device::Kind, engine::Device::Platform;
  return Platform() == Kind::Phone ||
         (Platform() == Kind::Editor && engine::Screen::Height() >= engine::Screen::Width());
}

void CameraSettings::ForceTrigger(bool snapToEndPosition) {
  CameraFollow& camera = *CameraFollow::Instance();
  float xOffset = IsScreenNarrow() ? playerFollowOffsetX : 0;
  if (settings == Settings::HeightLocked) {
    float y = constantHeightY + (constantHeightYRelative ? object().Position().y : 0);
    camera.HeightLock({.y = y,
                       .ySpeed = playerFollowSpeedY,
                       .xOffset = xOffset,
                       .xSpeed = playerFollowSpeedX,
                       .adjustYToKeepInView = adjustYToKeepInView,
                       .adjustYToKeepInViewTop = adjustYToKeepInViewTop},
                      snapToEndPosition);
  } else {
    camera.PlayerFollow({.yOffset = playerFollowOffsetY,
                         .xOffset = xOffset,
                         .xSpeed = playerFollowSpeedX,
                         .ySpeed = playerFollowSpeedY,
                         .minimumPositionValueOption = minimumPositionValueOption,
                         .track = track,
                         .pathTraversalCurve = pathTraversalCurve},
                        snapToEndPosition);
  }
  if (zoom && zoomToMaxScreenWidth >= startGameScreenSize.x) camera.ScaleZoomTo(zoomTo, zoomToTime);
}
