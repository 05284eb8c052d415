#include "camera_fx/Bump.h"
#include "camera_fx/CameraFitting.h"
#include "camera_fx/CameraFollow.h"
#include "camera_fx/CameraSettings.h"
#include "camera_fx/CameraSmoothFollow.h"
#include "camera_fx/OverlayFx.h"
#include "camera_fx/Shake.h"
#include "frame/Notices.h"

void RegisterEffects();

void RegisterCameraFx() {
  using engine::Register;

  Register<CameraFollow>({.create = 80, .late = 500});
  Register<Bump>({.step = 5, .late = 510});
  Register<Shake>();
  Register<OverlayFx>();
  Register<CameraSettings>();
  Register<CameraSmoothFollow>();
  Register<StayWithinCameraBounds>({.late = 600});
  Register<DisplaceByCameraOverrideFitModeOffset>({.late = 600});
  Register<ResizeAccordingToCameraZoom>();
  Register<ResizeSpriteToScreen>();
  Register<UpdateCameraSizeToResolution>();
  Register<UpdateRenderTextureCameraSize>();
  Notices::levelUnloaded.Add(6, CameraFollow::OnLevelUnloaded);

  RegisterEffects();
}
