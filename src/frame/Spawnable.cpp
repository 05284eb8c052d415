/*
 * Ends the use of an object by returning it to its pool or, if it has none, by destroying it. A
 * Spawnable links itself to the receivers below it on creation, so that they can hand their own
 * requests to it, and it passes spawns and despawns on to them. One callback tells its user of a
 * despawn.
 */
#include "frame/Spawnable.h"

#include "frame/Logging.h"
#include "frame/Pooling.h"

bool PoolMessageReceiver::IsManagedByPool() const { return spawnable && spawnable->IsManagedByPool(); }

void PoolMessageReceiver::DespawnOrDestroy() {
  if (spawnable)
    spawnable->DespawnOrDestroy();
  else
    object().Destroy();
}

void Spawnable::OnCreate() {
  receivers = object().AllBelow<PoolMessageReceiver>();
  for (PoolMessageReceiver* receiver : receivers) receiver->spawnable = this;
}

void Spawnable::DespawnOrDestroy() {
  if (!fastPool) return object().Destroy();
  if (isDespawned || isReturning) return Logging::LogError(object().name + " is in its pool already");
  // Despawn may lead back here before isDespawned is set; isReturning turns such a nested call
  // away.
  isReturning = true;
  fastPool->Despawn(*this);
  isReturning = false;
}

void Spawnable::SetOnDespawnedOrDestroyedMethod(engine::Callback<void(Spawnable&)> method) {
  if (!object().IsActive()) return Logging::LogError("this should only be called on objects which are active");
  if (onDespawnedOrDestroyedMethod) return Logging::LogError("method already set");
  onDespawnedOrDestroyedMethod = std::move(method);
}

void Spawnable::ClearOnDespawnedOrDestroyedMethod() {
  if (!object().IsActive()) {
    if (!disableSomeErrorLogs)
      Logging::LogError("this should only be called on objects which are active " + object().name);
    return;
  }
  if (!onDespawnedOrDestroyedMethod && !disableSomeErrorLogs) Logging::LogError("method already cleared");
  onDespawnedOrDestroyedMethod = {};
}

void Spawnable::OnSpawned() {
  for (PoolMessageReceiver* receiver : receivers) receiver->OnSpawned();
  // Cleared after the receivers ran, so a method set during their OnSpawned does not survive.
  onDespawnedOrDestroyedMethod = {};
  isDespawned = isOnBetweenChunk = false;
}

void Spawnable::OnDespawned() {
  for (PoolMessageReceiver* receiver : receivers) receiver->OnDespawned();
  onDespawnedOrDestroyedMethod(*this);
  isDespawned = true;
  onDespawnedOrDestroyedMethod = {};
}
