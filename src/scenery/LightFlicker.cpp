#include "scenery/LightFlicker.h"

#include "engine/maths/Random.h"
#include "kit/GameTime.h"

void LightFlicker::Start(std::vector<engine::Sprite*> newSprites) {
  lightSprites.assign(newSprites.begin(), newSprites.end());
  startTime = Random::Range(0.0f, 10.0f);
  randomSpeedMultiplier = Random::Range(1.0f, 1.1f);
  frameOffset = Random::Range(0, 15);
}

void LightFlicker::Update(float intensity, float waveShare, float dimFrames) {
  float speed = randomSpeedMultiplier, waves = 0;
  for (float frequency : {2 + 0.5f * speed, 3.7f + 0.3f * speed, 1.2f + 0.7f * speed})
    waves += std::sin(startTime + GameTime::time * frequency);
  bool isDim = (frameOffset + GameTime::frameCount) % 6 >= 4;
  float alpha = intensity * (1 - waveShare + waves * waveShare) * (isDim ? dimFrames : 1);
  for (engine::Sprite* sprite : lightSprites)
    if (sprite) sprite->color.a = alpha;
}
