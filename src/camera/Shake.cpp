#include "camera/Shake.h"

#include "engine/time/Time.h"
#include "kit/GameTime.h"

void Shake::Describe(Fields& fields) {
  MEMBERS(fields, shakePower, shakePowerMultiplier);
  MEMBERS(fields, shakePowerDecaySpeed, shakeUpdateTime);
}

void Shake::OnStep() {
  constexpr float frequency = 170.5f;
  if (shakePower <= 0) return;
  if (engine::Time::Now() - lastTimeShaked > shakeUpdateTime) {
    lastTimeShaked = engine::Time::Now();
    object().SetPosition(startPosition + Vector3(0, std::sin(GameTime::time * frequency) * shakePowerMultiplier, 0));
  }
  shakePower = std::max(0.0f, shakePower - GameTime::deltaTime * shakePowerDecaySpeed);
  if (shakePower == 0) object().SetPosition(startPosition);
}
