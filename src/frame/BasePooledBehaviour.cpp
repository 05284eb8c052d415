/*
 * Holds one callback through which the user of a pooled object learns that the object is gone. A
 * spawn empties the slot and a despawn calls Tell with false; both act only while the object is
 * active.
 */
#include "frame/BasePooledBehaviour.h"

#include "frame/ActiveOnly.h"

namespace {
bool CheckActive(const engine::Object& object) { return ActiveOnly::Check(object, " " + object.name); }
}  // namespace

void BasePooledBehaviour::SetOnDestroyedOrDespawnedMethod(GoneMethod method) {
  if (!CheckActive(object())) return;
  if (onDestroyedOrDespawnedMethod) return Logging::LogError("destroyed or despawned up method already set");
  onDestroyedOrDespawnedMethod = std::move(method);
}

void BasePooledBehaviour::ClearOnDestroyedOrDespawnedMethod() {
  if (!disableSomeErrorLogs) {
    if (!CheckActive(object())) return;
    if (!onDestroyedOrDespawnedMethod) Logging::LogError("destroyed or despawned method already cleared");
  }
  onDestroyedOrDespawnedMethod = {};
}

void BasePooledBehaviour::OnSpawned() {
  if (CheckActive(object())) onDestroyedOrDespawnedMethod = {};
}

void BasePooledBehaviour::OnDespawned() {
  if (CheckActive(object())) Tell(false);
}

void BasePooledBehaviour::Tell(bool destroyed) {
  // The slot is emptied before the call, so a method set during it is kept.
  GoneMethod method = std::exchange(onDestroyedOrDespawnedMethod, {});
  method(*this, destroyed);
}
