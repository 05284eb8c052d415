#include "hub/tale/TopExitSequenceStar.h"

#include "engine/graphics/Camera.h"
#include "engine/maths/Random.h"
#include "kit/GameTime.h"
#include "kit/Pooling.h"

using engine::Random::Range;

static float CameraX() { return engine::Camera::Main()->object().Position().x; }

TopExitSequenceStar* TopExitSequenceStar::Spawn(Vector2 place, int type) {
  using enum Pooling::Prefab;
  constexpr Pooling::Prefab prefabs[] = {TopExitSequenceStar0, TopExitSequenceStar1, TopExitSequenceStar2};
  Pooling* pooling = Pooling::Instance();
  auto* star = pooling ? pooling->Spawn<TopExitSequenceStar>(prefabs[type], {place, 0}) : nullptr;
  if (star) star->Initialize();
  return star;
}

void TopExitSequenceStar::OnCreate() {
  sprite = &object().Require<engine::Sprite>();
  alphaScaleMin = Range(0.2f, 0.4f);
  alphaScaleMax = Range(0.6f, 0.8f);
  timeOffset = Range(0.0f, 15.0f);
  timeScale = Range(0.2f, 1.2f);
}

void TopExitSequenceStar::Initialize() {
  startPosition = object().Position();
  cameraStartX = CameraX();
  displacement = {};
  sprite->color = Color(1, 1, 1, 0);
  fadeStartTime = GameTime::time + Range(0.1f, 0.35f);
  fadeLengthTime = Range(0.1f, 0.85f);
  fadeIsIn = true;
}

void TopExitSequenceStar::FadeOut() {
  fadeStartTime = GameTime::time + Range(0.25f, 0.75f);
  fadeLengthTime = Range(0.2f, 1.5f);
  fadeIsIn = false;
}

void TopExitSequenceStar::Displace(float dx, float dy) {
  displacement += Vector2(dx, dy);
  UpdatePosition();
}

void TopExitSequenceStar::UpdatePosition() {
  float cameraShift = CameraX() - displacement.x - cameraStartX;
  object().SetPosition(startPosition +
                       Vector3(displacement.x + cameraShift * parallaxFactor * 0.1f, displacement.y, 0));
}

void TopExitSequenceStar::OnLateStep() {
  UpdatePosition();
  float alpha = 1;
  if (fadeStartTime >= 0) {
    float share = Clamp01((GameTime::time - fadeStartTime) / fadeLengthTime);
    alpha = fadeIsIn ? share : 1 - share;
    if (share == 1) {
      fadeStartTime = -1;
      if (!fadeIsIn) return DespawnOrDestroy();
    }
  }
  sprite->color = Color(1, 1, 1, alpha * FlickerAlpha());
}

float TopExitSequenceStar::FlickerAlpha() const {
  return Lerp(alphaScaleMin, alphaScaleMax, 0.5f + 0.5f * std::sin(4 * GameTime::time * timeScale + timeOffset));
}
