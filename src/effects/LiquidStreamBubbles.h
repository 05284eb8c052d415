#pragma once
#include "collision/Sprite.h"
#include "engine/graphics/ParticleSystem.h"

/// Bubbles that follow a body in a liquid. Switched off, they go back to their pool when the last has burst.
class LiquidStreamBubbles : public PoolMessageReceiver {
 public:
  /// `insideSprite` is the column that holds them, if any. Returns null without a pool.
  static LiquidStreamBubbles* Spawn(Vector3 position, Sprite* insideSprite = nullptr);

  void SetEmission(bool emitting) { particles->emitting = emitting; }
  Sprite* InsideSprite() const { return sprite; }

  void OnSpawned() override;

 protected:
  void OnCreate() override;
  void OnLateStep() override;

 private:
  Ref<Sprite> sprite;
  Ref<engine::ParticleSystem> particles;
};

/// Bubbles that belong to a column of liquid, and are only seen inside of it.
class LiquidStreamBubblesNotPooled : public Component {
 public:
  void Initialize(Sprite& newSprite);
  void SetEmission(bool emitting) { particles->emitting = emitting; }
  Sprite* InsideSprite() const { return sprite; }

 protected:
  void OnLateStep() override;

 private:
  Ref<Sprite> sprite;
  Ref<engine::ParticleSystem> particles;
};
