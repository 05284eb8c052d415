#pragma once
#include "kit/Spawnable.h"

/// A component that tells its owner when it returns to its pool or is destroyed. (For a whole object: `Spawnable`.)
class BasePooledBehaviour : public PoolMessageReceiver {
 public:
  using GoneMethod = Callback<void(BasePooledBehaviour&, bool destroyed)>;
  void SetOnDestroyedOrDespawnedMethod(GoneMethod method);
  void ClearOnDestroyedOrDespawnedMethod();

  void OnSpawned() override;
  void OnDespawned() override;

  static inline bool disableSomeErrorLogs = false;

 protected:
  void OnDestroyed() override { Tell(true); }

 private:
  void Tell(bool destroyed);
  GoneMethod onDestroyedOrDespawnedMethod;
};
