#include "scenery/Parallax.h"

#include "engine/graphics/Camera.h"
#include "kit/Instances.h"
#include "kit/Logging.h"
#include "kit/MiscMethods.h"

namespace {

/// The place of a layer that follows the camera from `origin` on.
Vector3 Followed(Vector3 start, Vector3 origin, Vector2 quantity) {
  engine::Camera* camera = engine::Camera::Main();
  if (!camera) return start;
  return start + Vector3(Flat(camera->object().Position() - origin) * quantity, 0);
}

}  // namespace

void Parallax::Describe(Fields& fields) { MEMBERS(fields, moveQuantity, wantToPersistClearingInstances); }

void Parallax::OnCreate() { localStartPosition = object().LocalPosition(); }

void Parallax::OnFirstRun() {
  startPosition = object().Position();
  Place();
}

void Parallax::Place() { object().SetPosition(Followed(startPosition, startPosition, moveQuantity)); }

void Parallax::Reset(float x, float y) {
  instancesOf<Parallax>.ForEach([=](Parallax& layer) {
    layer.startPosition = layer.localStartPosition + Vector3(x, y, 0);
    layer.Place();
  });
}

void Parallax::OnMainCharacterTeleported(float dx, float dy) {
  instancesOf<Parallax>.ForEach([=](Parallax& layer) { layer.startPosition += Vector3(dx, dy, 0); });
}

void Parallax2::Describe(Fields& fields) { MEMBERS(fields, targetName, target, moveQuantity); }

void Parallax2::OnFirstRun() {
  if (!targetName.empty()) target = MiscMethods::FindTheOnly(targetName);
  if (target) startPosition = target->Position();
  Place();
}

void Parallax2::Place() {
  if (target) target->SetPosition(Followed(startPosition, parallaxOrigin, moveQuantity));
}

void Parallax2::Apply(const Settings& settings) {
  instancesOf<Parallax2>.ForEach([&](Parallax2& layer) {
    layer.parallaxOrigin = settings.origin;
    layer.moveQuantity = settings.moveQuantity;
  });
}

void Parallax2::BeginAnew() {
  if (!object().IsActive()) return;
  if (!saved) return Logging::LogError("never saved!");
  parallaxOrigin = saved->origin;
  moveQuantity = saved->moveQuantity;
}
