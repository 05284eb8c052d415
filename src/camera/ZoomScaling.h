#pragma once
#include "camera/CameraFollow.h"

/// Changes the camera's zoom over time.
class CameraFollow::ZoomScaling {
 public:
  explicit ZoomScaling(engine::Camera& camera) : camera(camera), savedZoom(camera.zoom) {}

  void Update();
  void ScaleTo(float zoom, float time);
  void ScaleToSaved(float time) { ScaleTo(savedZoom, time); }
  void SaveSettings() { savedZoom = isScaling ? scaleTo : camera.zoom; }
  void RestoreSettings(bool snapToSettings);
  void Clear();

 private:
  void SetZoom(float zoom);

  engine::Camera& camera;  // on the same object
  float savedZoom;
  bool isScaling = false;
  float scaleFrom = 0, scaleTo = 0, startedScalingTime = 0, scalingTime = 0;
};
