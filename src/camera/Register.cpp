#include "camera/ActionArea.h"
#include "camera/Bump.h"
#include "camera/CameraFitting.h"
#include "camera/CameraFollow.h"
#include "camera/CameraRoom.h"
#include "camera/CameraSettings.h"
#include "camera/CameraSmoothFollow.h"
#include "camera/OverlayFx.h"
#include "camera/Shake.h"
#include "kit/Notices.h"

void RegisterCamera() {
  Register<ActionArea>({.create = 60, .late = 800});
  Register<ActionAreaElement>({.create = 200});
  Register<CameraFollow>({.create = 80, .late = 500});
  Register<Bump>({.step = 5, .late = 510});
  Register<Shake>();
  Register<OverlayFx>();
  Register<CameraSettings>();
  Register<CameraRoom>();
  Register<CameraSmoothFollow>();
  Register<StayWithinCameraBounds>({.late = 600});
  Register<DisplaceByCameraOverrideFitModeOffset>({.late = 600});
  Register<ResizeAccordingToCameraZoom>();
  Register<ResizeSpriteToScreen>();
  Register<UpdateCameraSizeToResolution>();
  Register<UpdateRenderTextureCameraSize>();
  Notices::checkpointUsed.Add(Notices::Checkpoint::CameraFollow, &CameraFollow::SaveSettings);
}
