#include "scenery/Parallax.h"

#include "engine/graphics/Camera.h"
#include "kit/Logging.h"
#include "kit/MiscMethods.h"

Instances<Parallax> Parallax::instances;
Instances<Parallax2> Parallax2::instances;

namespace {

/// Where a layer stands that follows the camera from `origin` on.
Vector3 Followed(Vector3 start, Vector3 origin, Vector2 quantity) {
  engine::Camera* camera = engine::Camera::Main();
  if (!camera) return start;
  return start + Vector3(Flat(camera->object().Position() - origin) * quantity, 0);
}

}  // namespace

void Parallax::Describe(Fields& fields) { MEMBERS(fields, moveQuantity, wantToPersistClearingInstances); }

void Parallax::OnCreate() {
  localStartPosition = object().LocalPosition();
  instances.Add(*this);
}

void Parallax::OnFirstRun() {
  startPosition = object().Position();
  Place();
}

void Parallax::Place() { object().SetPosition(Followed(startPosition, startPosition, moveQuantity)); }

void Parallax::Reset(float x, float y) {
  instances.ForEach([=](Parallax& layer) {
    layer.startPosition = layer.localStartPosition + Vector3(x, y, 0);
    layer.Place();
  });
}

void Parallax::OnMainCharacterTeleported(float dx, float dy) {
  instances.ForEach([=](Parallax& layer) { layer.startPosition += Vector3(dx, dy, 0); });
}

void Parallax2::Describe(Fields& fields) { MEMBERS(fields, targetName, target, moveQuantity); }

void Parallax2::OnFirstRun() {
  if (!targetName.empty()) target = MiscMethods::FindTheOnly(targetName);
  instances.Add(*this);
  if (target) startPosition = target->Position();
  Place();
}

void Parallax2::Place() {
  if (target) target->SetPosition(Followed(startPosition, parallaxOrigin, moveQuantity));
}

void Parallax2::Apply(const Settings& settings) {
  instances.ForEach([&](Parallax2& layer) {
    layer.parallaxOrigin = settings.origin;
    layer.moveQuantity = settings.moveQuantity;
  });
}

void Parallax2::Save() {
  instances.ForEach([](Parallax2& layer) { layer.saved = {layer.parallaxOrigin, layer.moveQuantity}; });
}

void Parallax2::Restore() {
  if (!saved) return Logging::LogError("never saved!");
  parallaxOrigin = saved->origin;
  moveQuantity = saved->moveQuantity;
}

void Parallax2::OnMainCharacterSpawn() {
  instances.ForEach([](Parallax2& layer) {
    if (layer.object().IsActive()) layer.Restore();
  });
}
