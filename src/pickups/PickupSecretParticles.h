#pragma once
#include "engine/graphics/ParticleSystem.h"
#include "kit/Platform.h"
#include "kit/Spawnable.h"

/// A twinkling cloud over something hidden. It can be heard close by.
class PickupSecretParticles : public PoolMessageReceiver {
 public:
  /// Returns null where the scene has no pools.
  static PickupSecretParticles* Spawn(Vector3 position, float emissionShapeSizeScale, float emissionRateScale);
  /// It returns to its pool when its last spark has gone out.
  void SwitchStateToDisappearing() { particles->emitting = false; }

  void OnSpawned() override;

  float FindVolume() const;

 protected:
  void OnCreate() override;
  void OnLateStep() override;

 private:
  Ref<engine::ParticleSystem> particles;
  float startRate = 0;
};
