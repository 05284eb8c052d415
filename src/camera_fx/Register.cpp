#include "camera_fx/Bump.h"

void RegisterEffects();

void RegisterCameraFx() {
  using engine::Register;
  Register<Bump>({.late = 510});
  RegisterEffects();
}
