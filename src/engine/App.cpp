#include "engine/App.h"

#include "engine/graphics/Camera.h"
#include "engine/graphics/CameraAnchor.h"
#include "engine/graphics/Drawing.h"
#include "engine/graphics/LineRenderer.h"
#include "engine/graphics/MeshRenderer.h"
#include "engine/graphics/ParticleSystem.h"
#include "engine/input/Input.h"

namespace engine::App {

void Register() {
  RegisterBuiltIn<Camera>();
  RegisterBuiltIn<CameraAnchor>({0, 0, 0, 600});  // after all that moves the camera
  RegisterBuiltIn<LineRenderer>();
  RegisterBuiltIn<MeshRenderer>();
  RegisterBuiltIn<ParticleSystem>();

  Frames::At(Phase::Input, Input::BeginFrame);
  Frames::At(Phase::Drawing, Drawing::Frame);
}

int Run(int count, char** arguments, const std::string& firstScene) { return 0; }

}  // namespace engine::App
