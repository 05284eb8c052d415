#include "engine/graphics/CameraAnchor.h"

#include "engine/graphics/Camera.h"

namespace engine {

Vector2 Share(Anchor point) {
  int index = static_cast<int>(point);
  return Vector2(index % 3, index / 3) * 0.5f;
}

void CameraAnchor::Describe(Fields& fields) { MEMBERS(fields, point, offset); }

void CameraAnchor::Place() {
  const Camera* camera = object().GetAbove<Camera>();
  if (!camera) return;
  Box view = camera->View();
  Vector2 place = Flat(view.Min()) + Flat(view.Size()) * Share(point) + offset * unitsPerPixel;
  object().SetPosition(Vector3(place, object().Position().z));
}

}  // namespace engine
