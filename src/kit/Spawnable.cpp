#include "kit/Spawnable.h"

#include "kit/ActiveOnly.h"
#include "kit/Pooling.h"

bool PoolMessageReceiver::IsManagedByPool() const { return spawnable && spawnable->IsManagedByPool(); }

bool PoolMessageReceiver::CheckActive(std::string_view name) const { return ActiveOnly::Check(object(), name); }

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
  isReturning = true;
  fastPool->Despawn(*this);
  isReturning = false;
}

void Spawnable::SetOnDespawnedOrDestroyedMethod(Callback<void(Spawnable&)> method) {
  ActiveOnly::Set(object(), onDespawnedOrDestroyedMethod, std::move(method), "method already set");
}

void Spawnable::ClearOnDespawnedOrDestroyedMethod() {
  if (!disableSomeErrorLogs) {
    if (!ActiveOnly::Check(object(), object().name)) return;
    if (!onDespawnedOrDestroyedMethod) Logging::LogError("method already cleared");
  } else if (!object().IsActive()) {
    return;
  }
  onDespawnedOrDestroyedMethod = {};
}

void Spawnable::OnSpawned() {
  for (PoolMessageReceiver* receiver : receivers) receiver->OnSpawned();
  onDespawnedOrDestroyedMethod = {};
  isDespawned = isOnBetweenChunk = false;
}

void Spawnable::OnDespawned() {
  for (PoolMessageReceiver* receiver : receivers) receiver->OnDespawned();
  onDespawnedOrDestroyedMethod(*this);
  isDespawned = true;
  onDespawnedOrDestroyedMethod = {};
}
