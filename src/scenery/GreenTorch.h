#pragma once
#include "engine/graphics/ParticleSystem.h"
#include "kit/Platform.h"
#include "scenery/LightFlicker.h"

/// A torch: it brings its light, which flickers, and its sparks lean back when the heroine runs past.
class GreenTorch : public Component {
 public:
  void Describe(Fields& fields) override;

  // The sound of its fire
  float FindFireVolume() const { return FindVolume(1, 10); }
  float FindBendVolume() const { return FindVolume(-0.8f, 1); }  // well inside the view

 protected:
  void OnFirstRun() override;
  void OnStep() override;

 private:
  void AddLight();
  void LeanFire();
  float FindVolume(float innerDistance, float outerDistance) const;

  float lightIntensity = 1;
  float lightIntensityScaleNoLighting = 1;
  Vector2 lightScale{1, 1};
  float flickerLightingOn = 0.93f, flickerLightingOff = 0.8f;  // of the dim frames
  bool isBig = false;                                          // sounds louder
  Color lightColor{166 / 255.0f, 221 / 255.0f, 133 / 255.0f, 0};

  LightFlicker flicker;
  Ref<engine::ParticleSystem> fireParticleSystem;
};
