#include "scenery/LightSprites.h"

#include "engine/graphics/Graphics.h"
#include "engine/maths/Random.h"
#include "kit/GameTime.h"
#include "kit/Pooling.h"
#include "scenery/Lighting.h"

using Random::Range;

void LavaLight::Describe(Fields& fields) { MEMBERS(fields, lightIntensity, flickerLightingOn); }

void LavaLight::OnFirstRun() {
  if (!Lighting::IsOn()) return SetEnabled(false);
  flicker.Start(object().AllBelow<engine::Sprite>());
}

void LavaFog::Describe(Fields& fields) {
  MEMBERS(fields, baseVelocity, randomizeVelocity, moveDistance);
  MEMBERS(fields, randomizeVerticalPosition);
}

void LavaFog::OnFirstRun() {
  sprite = &object().Require<engine::Sprite>();
  startPosition = object().Position();
  startAlpha = sprite->color.a;
  BeginPass();
  startTime -= Range(0.0f, PassDuration());  // some are already under way
}

void LavaFog::BeginPass() {
  verticalPositionOffset = Range(-0.5f, 0.5f) * randomizeVerticalPosition;
  velocity = baseVelocity + Range(-0.5f, 0.5f) * randomizeVelocity;
  startTime = GameTime::time;
  alphaWaveVelocity = Range(0.4f, 1.3f);
  alphaWaveOffset = Range(0.0f, 5.3f);
}

void LavaFog::OnStep() {
  float passed = GameTime::time - startTime, progress = std::min(1.0f, passed / PassDuration());
  object().SetPosition(startPosition + Vector3((progress - 0.5f) * moveDistance, verticalPositionOffset, 0));
  float atEdges = Clamp01(std::min(progress, 1 - progress) / 0.15f);
  float breath = Lerp(1, 0.4f, std::sin((passed + alphaWaveOffset) * alphaWaveVelocity) * 0.5f + 0.5f);
  sprite->color.a = atEdges * startAlpha * breath;
  if (progress >= 1) BeginPass();
}

void SetNoiseAdditiveLightParameters::OnFirstRun() {
  noiseFloor = object().Child("noiseFloor");
  childRenderer = object().Get<engine::Renderer>("sprite");
}

void SetNoiseAdditiveLightParameters::OnStep() {
  static const int height = engine::Graphics::ValueId("_NoiseHeight"),
                   spread = engine::Graphics::ValueId("_NoiseSpread");
  engine::ShaderValues values;
  values.Set(height, noiseFloor->Position().y);
  values.Set(spread, noiseSpread);
  childRenderer->Apply(values);
}

TeleportDropLight* TeleportDropLight::Spawn(Vector3 position, int spriteSortingOrderOffset) {
  Pooling* pooling = Pooling::Instance();
  auto* light = pooling ? pooling->Spawn<TeleportDropLight>(Pooling::Prefab::TeleportDropLight, position) : nullptr;
  if (light) light->Initialize(spriteSortingOrderOffset);
  return light;
}

void TeleportDropLight::OnCreate() {
  sprite = object().GetBelow<engine::Sprite>();
  startAlpha = sprite->color.a;
  spriteStartSortingOrder = sprite->order;
  particleSystem = object().GetBelow<engine::ParticleSystem>();
  if (particleSystem) particleSystem->sortingLayer = engine::SortingLayer::Foreground;
}

void TeleportDropLight::Initialize(int spriteSortingOrderOffset) {
  startFadingOutTime = -1;
  despawnOnFadedOut = false;
  sprite->order = spriteStartSortingOrder + spriteSortingOrderOffset;
  if (particleSystem) particleSystem->order = spriteSortingOrderOffset - 1;
}

void TeleportDropLight::FadeOut(bool despawn) {
  startFadingOutTime = GameTime::time;
  startFadingOutAlpha = sprite->color.a;
  despawnOnFadedOut = despawn;
}

void TeleportDropLight::OnStep() {
  if (startFadingOutTime < 0) {
    sprite->color.a = std::min(sprite->color.a + GameTime::deltaTime, startAlpha);
    return Twinkle();
  }
  float share = std::min(1.0f, GameTime::time - startFadingOutTime);
  sprite->color.a = startFadingOutAlpha * (1 - share);
  if (share < 1) return Twinkle();
  startFadingOutTime = -1;
  if (despawnOnFadedOut) DespawnOrDestroy();
}

void TeleportDropLight::Twinkle() {
  if (!particleSystem) return;
  static std::vector<engine::Particle> particles;
  particles.resize(static_cast<size_t>(particleSystem->Count()));
  particleSystem->Read(particles);
  for (engine::Particle& particle : particles) particle.startColor.a = Random::Value() > 0.5f ? 255 : 0;
  particleSystem->Write(particles);
}
