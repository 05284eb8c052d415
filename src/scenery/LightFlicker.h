#pragma once
#include "engine/sprites/Sprite.h"
#include "kit/Platform.h"

/// The restless light of a fire: slow waves, and in two of six frames it is dimmer.
class LightFlicker {
 public:
  void Start(std::vector<engine::Sprite*> newSprites);
  /// `waveShare` of the light comes and goes with the waves.
  void Update(float intensity, float waveShare, float dimFrames);

 private:
  std::vector<Ref<engine::Sprite>> lightSprites;
  float startTime = 0, randomSpeedMultiplier = 1;
  int frameOffset = 0;
};
