#include "engine/graphics/Camera.h"

#include "engine/device/Screen.h"
#include "engine/graphics/Drawing.h"
#include "engine/scene/Living.h"

namespace engine {

void ScreenOverride::Describe(Fields& fields) { MEMBERS(fields, name, width, height, scale, offset); }

void Camera::Describe(Fields& fields) { MEMBERS(fields, isMain, zoom, overrides, order, clear, background, layers); }

void Camera::OnEnabled() { Drawing::Add(*this); }
void Camera::OnDisabled() { Drawing::Remove(*this); }

Camera* Camera::Main() {
  Camera* first = nullptr;
  for (Camera* camera : Drawing::Cameras()) {
    if (!camera->isMain) continue;
    if (!Living::running || camera->object().IsInSceneOf(Living::running->object())) return camera;
    if (!first) first = camera;
  }
  return first;
}

const ScreenOverride* Camera::Override() const {
  return current >= 0 && current < static_cast<int>(overrides.size()) ? &overrides[static_cast<size_t>(current)]
                                                                      : nullptr;
}

void Camera::UpdateMatrix() {
  auto fits = [](const ScreenOverride& o) { return o.width == Screen::Width() && o.height == Screen::Height(); };
  auto found = std::find_if(overrides.begin(), overrides.end(), fits);
  current = found == overrides.end() ? -1 : static_cast<int>(found - overrides.begin());
}

void Camera::CopySettings(const Camera& other) {
  zoom = other.zoom;
  overrides = other.overrides;
  current = other.current;
}

Box Camera::View() const {
  float unitsPerScreenPixel = unitsPerPixel / zoom;
  Vector2 offset;
  if (const ScreenOverride* found = Override()) {
    unitsPerScreenPixel /= found->scale;
    offset = found->offset * unitsPerScreenPixel;
  }
  Vector2 size = Vector2(Screen::Width(), Screen::Height()) * unitsPerScreenPixel;
  return {Vector3(Flat(object().Position()) - offset, 0), Vector3(size, 0)};
}

void Camera::SetHalfHeight(float units) { zoom *= HalfHeight() / units; }

std::array<Plane, 6> Camera::Planes() const {
  constexpr float farthest = 1000;
  Box view = View();
  float z = object().Position().z;
  return {{{{1, 0, 0}, -view.Min().x},
           {{-1, 0, 0}, view.Max().x},
           {{0, 1, 0}, -view.Min().y},
           {{0, -1, 0}, view.Max().y},
           {{0, 0, 1}, -z},
           {{0, 0, -1}, z + farthest}}};
}

Vector3 Camera::ToWorld(Vector2 pixels) const {
  Box view = View();
  return view.Min() + view.Size() * Vector3(pixels / Vector2(Screen::Width(), Screen::Height()), 0);
}

Vector2 Camera::ToView(Vector3 world) const {
  Box view = View();
  return Flat(world - view.Min()) / Flat(view.Size());
}

}  // namespace engine
