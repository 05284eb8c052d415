#include "camera_fx/Bump.h"

#include "engine/graphics/Camera.h"

Bump* Bump::OfMainCamera() {
  engine::Camera* camera = engine::Camera::Main();
  engine::Object* parent = camera ? camera->object().Parent() : nullptr;
  return parent ? parent->Get<Bump>() : nullptr;
}
