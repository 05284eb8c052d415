#pragma once
#include "engine/graphics/Camera.h"
#include "engine/graphics/CameraAnchor.h"
#include "kit/Platform.h"

/// Small components that fit cameras, and the objects attached to them, to the screen and the zoom. Pictures are drawn
/// for a zoom of 4.

/// Keeps the anchor on its object in place in this frame's view, even while the zoom changes.
class StayWithinCameraBounds : public Component {
 public:
  /// A place below the camera, moved into the picture if it lies beyond. The anchor's offset does not count.
  static Vector3 ClampWithinCameraBounds(Vector3 localPosition, const engine::CameraAnchor& anchor,
                                         const engine::Camera& camera);

 protected:
  void OnLateStep() override { object().Require<engine::CameraAnchor>().Place(); }
};

/// Sizes its camera so that one unit is one pixel of the screen.
class UpdateCameraSizeToResolution : public Component {
 protected:
  void OnFirstRun() override;
};

/// Sizes a camera that draws into a picture, by the size of the device.
class UpdateRenderTextureCameraSize : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, referenceOrthographicSize); }

 protected:
  void OnFirstRun() override;

 private:
  float referenceOrthographicSize = 3;
};

/// Keeps its object's size and place on the screen, whatever the zoom.
class DisplaceByCameraOverrideFitModeOffset : public Component {
 protected:
  void OnFirstRun() override;
  void OnLateStep() override;

 private:
  Ref<engine::Camera> camera;
  Vector3 startLocalPosition{};
};

/// Makes its object grow when the main camera zooms out further than at the scene's start.
class ResizeAccordingToCameraZoom : public Component {
 protected:
  void OnFirstRun() override { startLocalScale = object().LocalScale(); }
  void OnStep() override;

 private:
  Vector3 startLocalScale{};
};

/// Lets the sprite on the same object fill the screen.
class ResizeSpriteToScreen : public Component {
 public:
  enum class ResizeSpriteType { FitToWidth, FitToHeight, FitToWidthAndHeight };
  void Describe(Fields& fields) override { MEMBERS(fields, resizeType, camera); }

 protected:
  void OnFirstRun() override;

 private:
  ResizeSpriteType resizeType = ResizeSpriteType::FitToWidth;
  Ref<engine::Camera> camera;  // none: the main one
};
