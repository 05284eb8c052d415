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
  for (PoolMessageReceiver* receiver : object().AllBelow<PoolMessageReceiver>()) {
    receiver->spawnable = this;
    receivers.push_back(receiver);
  }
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
  for (const auto& receiver : receivers)
    if (receiver) receiver->OnSpawned();
  onDespawnedOrDestroyedMethod = {};
  isDespawned = isOnBetweenChunk = false;
}

void Spawnable::OnDespawned() {
  for (const auto& receiver : receivers)
    if (receiver) receiver->OnDespawned();
  onDespawnedOrDestroyedMethod(*this);
  isDespawned = true;
  onDespawnedOrDestroyedMethod = {};
}
