#pragma once
#include "collision/Sprite.h"

/// Bubbles that follow a body in a liquid. Switched off, they go back to their pool when the last has burst.
class LiquidStreamBubbles : public PoolMessageReceiver {
 public:
  /// `stayInside` is the column that holds them, if any. None without a pool.
  static LiquidStreamBubbles* Spawn(engine::Vector3 position, Sprite* stayInside = nullptr);

  void SetEmission(bool emitting) { UNBUILT(); }
  engine::Ref<Sprite> sprite;

  void OnSpawned() override { UNBUILT(); }
  void OnDespawned() override { UNBUILT(); }
};
