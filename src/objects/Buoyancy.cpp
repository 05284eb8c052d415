#include "objects/Buoyancy.h"

#include <cmath>
#include <numbers>

#include "kit/GameTime.h"
#include "kit/Platform.h"

Buoyancy::Buoyancy(float sinkDistance, float bobbing, float slowest, float fastest)
    : sinkDistance(sinkDistance),
      bobbing(bobbing),
      timeOffset(Random::Range(0.0f, 10.0f)),
      timeScale(Random::Range(slowest, fastest)) {}

bool Buoyancy::Load(bool isNowLoaded) {
  if (isNowLoaded == isLoaded) return false;
  sunkBefore = Sunk();
  changeTime = GameTime::time;
  isLoaded = isNowLoaded;
  return true;
}

void Buoyancy::Clear() {
  isLoaded = false;
  changeTime = -1;
  sunkBefore = 0;
}

float Buoyancy::Sunk() const {
  constexpr float sinkingTime = 0.5f;
  float share = changeTime < 0 ? 1 : Clamp01((GameTime::time - changeTime) / sinkingTime);
  return Lerp(sunkBefore, isLoaded ? sinkDistance : 0, std::sin(share * std::numbers::pi_v<float> / 2));
}

float Buoyancy::Height() const { return std::sin(GameTime::time * timeScale + timeOffset) * bobbing - Sunk(); }
