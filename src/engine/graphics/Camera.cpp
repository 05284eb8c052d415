#include "engine/graphics/Camera.h"

#include "engine/device/Screen.h"
#include "engine/graphics/Renderer.h"
#include "engine/scene/Living.h"

namespace engine {

namespace {
std::vector<Camera*> all;
}

const std::vector<Camera*>& Camera::All() {
  std::stable_sort(all.begin(), all.end(), [](const Camera* a, const Camera* b) { return a->order < b->order; });
  return all;
}

Camera* Camera::Main() {
  Camera* first = nullptr;
  for (Camera* camera : all) {
    if (!camera->isMain) continue;
    if (Living::running && camera->object().IsInSceneOf(Living::running->object())) return camera;
    if (!first) first = camera;
  }
  return first;
}

void Camera::OnEnabled() { all.push_back(this); }
void Camera::OnDisabled() { std::erase(all, this); }

void Camera::Describe(Fields& fields) {
  fields("isMain", isMain)("zoom", zoom)("overrides", overrides)("background", background)("clear", clear)(
      "order", order)("layers", layers);
}

const ScreenOverride* Camera::Override() const {
  return current < 0 ? nullptr : &overrides[static_cast<size_t>(current)];
}

void Camera::UpdateMatrix() {
  current = -1;
  for (size_t i = 0; i < overrides.size(); ++i)
    if (overrides[i].width == Screen::Width() && overrides[i].height == Screen::Height()) current = static_cast<int>(i);
}

void Camera::CopySettings(const Camera& other) {
  zoom = other.zoom;
  overrides = other.overrides;
  current = other.current;
}

Vector2 Camera::Size() const {
  float scale = (Override() ? Override()->scale : 1) * zoom;
  return Vector2(Screen::Width(), Screen::Height()) * unitsPerPixel / scale;
}

void Camera::SetHalfHeight(float units) {
  float scale = Override() ? Override()->scale : 1;
  zoom = static_cast<float>(Screen::Height()) * unitsPerPixel / (units * 2 * scale);
}

Box Camera::View() const {
  Vector3 center = object().Position();
  if (const ScreenOverride* now = Override())
    center -= Vector3(now->offset * unitsPerPixel / now->scale / zoom, 0);
  return Box({center.x, center.y, 0}, Vector3(Size(), 0));
}

std::array<Plane, 6> Camera::Planes() const {
  Box view = View();
  Vector3 min = view.Min(), max = view.Max();
  float z = object().Position().z;
  return {Plane{{1, 0, 0}, -min.x}, {{-1, 0, 0}, max.x},         {{0, 1, 0}, -min.y},
          {{0, -1, 0}, max.y},      {{0, 0, 1}, -z},             {{0, 0, -1}, z + 1000}};
}

Vector3 Camera::ToWorld(Vector2 pixels) const {
  Vector2 share = pixels / Vector2(Screen::Width(), Screen::Height());
  return Vector3(Flat(View().Min()) + share * Size(), 0);
}

Vector2 Camera::ToView(Vector3 world) const { return (Flat(world) - Flat(View().Min())) / Size(); }

void CameraAnchor::Place() {
  Camera* camera = object().GetAbove<Camera>();
  if (!camera) return;
  float scale = (camera->Override() ? camera->Override()->scale : 1) * camera->zoom;
  Vector2 place = Flat(camera->View().Min()) + camera->Size() * Share(point) + offset * unitsPerPixel / scale;
  object().SetPosition({place, object().Position().z});
}

}  // namespace engine
