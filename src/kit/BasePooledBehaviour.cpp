#include "kit/BasePooledBehaviour.h"

#include "kit/ActiveOnly.h"

void BasePooledBehaviour::SetOnDestroyedOrDespawnedMethod(GoneMethod method) {
  if (!CheckActive(object().name)) return;
  if (onDestroyedOrDespawnedMethod) return Logging::LogError("destroyed or despawned up method already set");
  onDestroyedOrDespawnedMethod = std::move(method);
}

void BasePooledBehaviour::ClearOnDestroyedOrDespawnedMethod() {
  if (!disableSomeErrorLogs) {
    if (!CheckActive(object().name)) return;
    if (!onDestroyedOrDespawnedMethod) Logging::LogError("destroyed or despawned method already cleared");
  }
  onDestroyedOrDespawnedMethod = {};
}

void BasePooledBehaviour::OnSpawned() {
  if (CheckActive(object().name)) onDestroyedOrDespawnedMethod = {};
}

void BasePooledBehaviour::OnDespawned() {
  if (CheckActive(object().name)) Tell(false);
}

void BasePooledBehaviour::Tell(bool destroyed) {
  GoneMethod method = std::exchange(onDestroyedOrDespawnedMethod, {});
  method(*this, destroyed);
}
