#include "camera/ZoomScaling.h"

#include "kit/GameTime.h"
#include "scenery/Lighting.h"

using ZoomScaling = CameraFollow::ZoomScaling;

void ZoomScaling::SetZoom(float zoom) {
  camera.zoom = zoom;
  if (engine::Camera* lights = Lighting::LightingCamera()) lights->zoom = zoom;
}

void ZoomScaling::ScaleTo(float zoom, float time) {
  if (time <= 0) return SetZoom(zoom);
  isScaling = true;
  scaleFrom = camera.zoom;
  scaleTo = zoom;
  startedScalingTime = GameTime::time;
  scalingTime = time;
}

void ZoomScaling::Update() {
  if (!isScaling) return;
  float progress = (GameTime::time - startedScalingTime) / scalingTime;
  SetZoom(Lerp(scaleFrom, scaleTo, progress));
  isScaling = progress < 1;
}

void ZoomScaling::RestoreSettings(bool snapToSettings) {
  if (!snapToSettings) return ScaleToSaved(1);
  isScaling = false;
  SetZoom(savedZoom);
}

void ZoomScaling::Clear() {
  isScaling = false;
  SetZoom(camera.StartZoom());
  SaveSettings();
}
