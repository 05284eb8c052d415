#include "objects/sky/TempleEntrancePropeller.h"

#include "engine/graphics/Graphics.h"
#include "engine/maths/Random.h"
#include "kit/GameTime.h"

void TempleEntrancePropeller::StartAccelerationCurve() {
  instancesOf<TempleEntrancePropeller>.ForEach(&TempleEntrancePropeller::StartAccelerationCurveInternal);
}

void TempleEntrancePropeller::SetSlateSpriteHighlight(float highlight) {
  animator->ShownOn().Apply(engine::Graphics::ValueId("_Highlight"), highlight);
}

void TempleEntrancePropeller::OnCreate() {
  animator = &object().Require<SpriteAnimator>();
  animator->Stop();
  randomizeRotationVelocity = Random::Range(0.7f, 1.2f);
}

void TempleEntrancePropeller::OnStep() {
  constexpr float pace = 0.08f, framesPerRotation = 95;
  if (!startAccelerationCurveTime || !animator->Current()) return;
  float velocity = accelerationAnimationCurve.At(GameTime::time - *startAccelerationCurveTime);
  rotation += randomizeRotationVelocity * velocity * GameTime::deltaTime * pace;
  int count = static_cast<int>(animator->Current()->frames.size());
  animator->ShowFrame(static_cast<int>(rotation * framesPerRotation) % count);
}
