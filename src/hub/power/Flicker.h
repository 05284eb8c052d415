#pragma once
#include "engine/maths/Random.h"
#include "kit/GameTime.h"
#include "scenery/Lighting.h"

/// The flicker of the hall's lamps, each out of step with the others.
class Flicker {
 public:
  /// A factor around 1. In two of six frames it falls to `dip` of that.
  float At(float time, float dip) const {
    float waves = std::sin(start + time * (0.5f * pace + 2)) + std::sin(start + time * (0.3f * pace + 3.7f)) +
                  std::sin(start + time * (0.7f * pace + 1.2f));
    float swing = Lighting::IsOn() ? 0.07f : 0.1f;
    return (1 - swing + waves * swing) * ((frameOffset + GameTime::frameCount) % 6 < 4 ? 1 : dip);
  }

 private:
  float start = engine::Random::Range(0.0f, 10.0f), pace = engine::Random::Range(1.0f, 1.1f);
  int frameOffset = engine::Random::Range(0, 15);
};
