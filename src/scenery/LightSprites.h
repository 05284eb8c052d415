#pragma once
#include "engine/graphics/ParticleSystem.h"
#include "kit/Spawnable.h"
#include "scenery/LightFlicker.h"

/// Makes the glow over lava pulse and flicker. Unlit scenes have none.
class LavaLight : public Component {
 public:
  void Describe(Fields& fields) override;

 protected:
  void OnFirstRun() override;
  void OnStep() override { flicker.Update(lightIntensity * 0.75f, 0.07f, flickerLightingOn); }

 private:
  float lightIntensity = 1;
  float flickerLightingOn = 0.93f;  // of the dim frames
  LightFlicker flicker;
};

/// A wisp of fog that drifts to the right again and again, and breathes.
class LavaFog : public Component {
 public:
  void Describe(Fields& fields) override;

 protected:
  void OnFirstRun() override;
  void OnStep() override;

 private:
  void BeginPass();
  float PassDuration() const { return moveDistance / velocity * 5; }

  float baseVelocity = 1, randomizeVelocity = 0.1f;  // fifths of a unit a second
  float moveDistance = 4;
  float randomizeVerticalPosition = 0.3f;

  Ref<engine::Sprite> sprite;
  Vector3 startPosition;
  float startAlpha = 1;
  float startTime = 0, velocity = 1, verticalPositionOffset = 0;  // of this pass
  float alphaWaveVelocity = 0, alphaWaveOffset = 0;
};

/// Lets the light of its child "sprite" end in noise, at the height of its child "noiseFloor".
class SetNoiseAdditiveLightParameters : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, noiseSpread); }

 protected:
  void OnFirstRun() override;
  void OnStep() override;

 private:
  float noiseSpread = 2;
  Ref<Object> noiseFloor;
  Ref<engine::Renderer> childRenderer;
};

/// The column of light that falls on the heroine when she is teleported or receives a power.
class TeleportDropLight : public PoolMessageReceiver {
 public:
  /// The light hangs down from `position`. A positive offset draws it further in front.
  static TeleportDropLight* Spawn(Vector3 position, int spriteSortingOrderOffset = 0);
  void FadeOut(bool despawnOnFadedOut);  // takes a second

  void OnSpawned() override { sprite->color.a = 0; }
  void OnDespawned() override { sprite->color.a = 0; }

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  void Initialize(int spriteSortingOrderOffset);
  void Twinkle();

  Ref<engine::Sprite> sprite;
  Ref<engine::ParticleSystem> particleSystem;
  float startAlpha = 1;
  int spriteStartSortingOrder = 0;
  float startFadingOutTime = -1, startFadingOutAlpha = 0;
  bool despawnOnFadedOut = false;
};
