#include "camera/CutsceneZoom.h"

#include "camera/CameraFollow.h"

void CutsceneZoom::Out(float time) {
  CameraFollow* camera = CameraFollow::Instance();
  isOut = camera && zoom && camera->GameScreenSize().x <= zoomToMaxScreenWidth;
  if (isOut) camera->ScaleZoomTo(zoomTo, time);
}

void CutsceneZoom::Back(float time) {
  CameraFollow* camera = CameraFollow::Instance();
  if (std::exchange(isOut, false) && camera) camera->ScaleZoomToSaved(time);
}
