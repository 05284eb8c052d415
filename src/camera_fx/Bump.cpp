#include "camera_fx/Bump.h"

#include "engine/graphics/Camera.h"
#include "engine/maths/Random.h"
#include "engine/time/Time.h"
#include "frame/GameTime.h"

Bump* Bump::OfMainCamera() {
  engine::Camera* camera = engine::Camera::Main();
  engine::Object* parent = camera ? camera->object().Parent() : nullptr;
  return parent ? parent->Get<Bump>() : nullptr;
}

void Bump::Describe(engine::Fields& fields) {
  fields("bumpPowerMultiplierScale", bumpPowerMultiplierScale)("useGuiTime", useGuiTime);
}

// Where time stands still, so does the picture.
bool Bump::IsPaused() const { return pauseBump || engine::Time::Delta() == 0; }

void Bump::Displace(engine::Vector3 newJitter) {
  if (newJitter == jitter) return;
  object().SetPosition(object().Position() - jitter + newJitter);
  jitter = newJitter;
}

void Bump::OnStep() {
  if (!IsPaused()) Displace({});
}

void Bump::OnLateStep() {
  constexpr float unitsPerPower = 0.12f, decay = 4;  // power lost in a second
  if (IsPaused()) return;
  engine::Vector2 reach = bumpPower * unitsPerPower * bumpPowerMultiplierScale;
  if (bumpPower != engine::Vector2(0))
    Displace({reach.x * engine::Random::Range(-1.0f, 1.0f), reach.y * engine::Random::Range(-1.0f, 1.0f), 0});
  float lost = decay * (useGuiTime ? GameTime::guiDeltaTime : GameTime::deltaTime);
  bumpPower = glm::max(engine::Vector2(0), bumpPower - lost);
}
