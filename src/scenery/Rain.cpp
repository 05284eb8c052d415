#include "scenery/Rain.h"

#include "collision/Collision.h"
#include "effects/FxSprite.h"
#include "engine/graphics/Camera.h"
#include "engine/maths/Random.h"
#include "kit/GameTime.h"

using Random::Range, Random::Value;

namespace {

float CameraX() {
  engine::Camera* camera = engine::Camera::Main();
  return camera ? camera->object().Position().x : 0;
}

/// Into -length / 2 to length / 2.
float Wrapped(float value, float length) { return engine::Repeat(value + length / 2, length) - length / 2; }

}  // namespace

void RainLayer::OnCreate() {
  sprite = object().Get<engine::Sprite>("sprite");
  if (const engine::SpriteDefinition* shown = sprite->Definition())
    spriteSize = shown->pixels.size * engine::unitsPerPixel;
  startAlpha = sprite->color.a;
  startCameraX = CameraX();
  timeOffset = Range(0.0f, 40.0f);
  waveFrequency = Range(0.8f, 1.2f);
  waveAmplitude = Range(0.8f, 1.2f);
}

void RainLayer::OnStep() {
  Place();
  sprite->color.a = startAlpha * Share(1.7f);
}

void RainLayer::Place() {
  float time = GameTime::time + timeOffset;
  float sway = std::sin(time * 0.15f * waveFrequency) * 3 * waveAmplitude;
  float x = sway - parallax * 1.25f * (CameraX() - startCameraX), y = time * -8 * fallSpeed;
  sprite->object().SetLocalPosition({Wrapped(x, spriteSize.x), Wrapped(y, spriteSize.y), 0});
}

void RainLayer::Disappear(bool doAnimation) {
  disappearingSince = GameTime::guiTime;
  if (!doAnimation) object().SetActive(false);
}

void RainFilter::OnFirstRun() {
  sprite = &object().Require<engine::Sprite>();
  startAlpha = sprite->color.a;
}

void RainFilter::OnStep() { sprite->color.a = startAlpha * Share(2.5f); }

void RainSplashSpawner::OnFirstRun() {
  startPosition = object().Child("start");
  endPosition = object().Child("end");
  frequency = glm::distance(startPosition->Position(), endPosition->Position());
}

void RainSplashSpawner::OnStep() {
  float left = Share(2.1f);
  if (left == 0 || GameTime::time < nextSpawnTime) return;
  nextSpawnTime = GameTime::time + 1 / (left * Range(0.4f, 1.8f) * 0.8f * frequency);
  Splash();
}

void RainSplashSpawner::Splash() const {
  using Clips = FxSprite::Clips;
  float drawn = Value();
  Clips clip = drawn <= 0.33f ? Clips::RainSplash0 : drawn <= 0.6f ? Clips::RainSplash1 : Clips::RainSplash2;
  Vector3 place = Lerp(startPosition->Position(), endPosition->Position(), Value());
  place.y += Range(-0.5f, 0.5f) * heightRange;
  place = Collision::AlignedToPixel(place);
  FxSprite::Spawn({place.x, place.y, 0}, clip,
                  {.movingRight = Value() > 0.5f, .order = sortingOrder, .randomizeSpeed = 0.8f});
}
