#include "audio/ProximityVolume.h"

#include "engine/graphics/Camera.h"
#include "heroine/Heroine.h"

namespace {

/// Negative inside the view's ellipse.
float DistanceToView(Vector3 point, const engine::Camera& camera, const Heroine& heroine) {
  Vector2 half = heroine.CameraBounds() * 0.5f, offset = Flat(point - camera.object().Position()) / half;
  float distance = glm::length((offset - Normalized(offset)) * half);
  return glm::dot(offset, offset) < 1 ? -distance : distance;
}

float DistanceToView(const Box& box, const engine::Camera& camera, const Heroine& heroine) {
  Vector3 center = camera.object().Position();
  Vector3 gap = glm::max(glm::abs(center - box.center) - box.extents, Vector3());
  return std::max(0.0f, DistanceToView(center + Vector3(gap.x, gap.y, 0), camera, heroine));
}

template <class Place>
float FindVolume(const Place& place, float innerDistance, float outerDistance) {
  const Heroine* heroine = Heroine::Instance();
  const engine::Camera* camera = engine::Camera::Main();
  if (!heroine) return -1;
  return 1 - InverseLerp(innerDistance, outerDistance, camera ? DistanceToView(place, *camera, *heroine) : 0);
}

}  // namespace

float ProximityVolume(Vector3 point, float innerDistance, float outerDistance) {
  return FindVolume(point, innerDistance, outerDistance);
}
float ProximityVolume(const Box& box, float innerDistance, float outerDistance) {
  return FindVolume(box, innerDistance, outerDistance);
}
