#pragma once
#include "kit/Platform.h"

class FastPool;
class Spawnable;

/// A component that learns when its object is taken from its pool and returned to it.
class PoolMessageReceiver : public Component {
 public:
  virtual void OnSpawned() {}
  virtual void OnDespawned() {}

  bool IsManagedByPool() const;
  void DespawnOrDestroy();

 protected:
  bool CheckActive(std::string_view name = {}) const;  // as `ActiveOnly::Check`

 private:
  friend Spawnable;
  Ref<Spawnable> spawnable;
};

/// The component on the root of every pooled object. Whoever is done with the object calls `DespawnOrDestroy`, which
/// returns it to its pool, or destroys it if it was placed by hand.
class Spawnable : public Component {
 public:
  bool IsManagedByPool() const { return fastPool != nullptr; }
  bool IsDespawned() const { return isDespawned; }
  bool isOnBetweenChunk = false;  // belongs to the column between two generated floors
  bool endsByItself = false;      // a puff or splash, which nobody has to put away

  void DespawnOrDestroy();
  /// Called once, after the receivers, when the object goes. Set it after spawning. (Component: `BasePooledBehaviour`.)
  void SetOnDespawnedOrDestroyedMethod(Callback<void(Spawnable&)> method);
  void ClearOnDespawnedOrDestroyedMethod();

  /// The first T on the object or below it.
  template <class T>
  T* Get() const {
    return object().GetBelow<T>(Inactive::Include);
  }

  static inline bool disableSomeErrorLogs = false;  // while many objects are put away at once

 protected:
  void OnCreate() override;

 private:
  friend class FastPool;
  void OnSpawned();
  void OnDespawned();

  FastPool* fastPool = nullptr;
  bool isDespawned = false;
  bool isReturning = false;
  std::vector<Ref<PoolMessageReceiver>> receivers;
  Callback<void(Spawnable&)> onDespawnedOrDestroyedMethod;
};
