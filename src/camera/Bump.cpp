#include "camera/Bump.h"

#include "engine/device/Device.h"
#include "engine/graphics/Camera.h"
#include "engine/input/Input.h"
#include "engine/maths/Random.h"
#include "engine/time/Time.h"
#include "kit/GameTime.h"

Bump* Bump::OfMainCamera() {
  engine::Camera* camera = engine::Camera::Main();
  Object* parent = camera ? camera->object().Parent() : nullptr;
  return parent ? parent->Get<Bump>() : nullptr;
}

void Bump::Rumble(float least) {
  constexpr float strength = 5;
  Bump* bump = OfMainCamera();
  if (!bump) return;
  const float push = strength * GameTime::deltaTime;
  if (bump->bumpPower.x < least) bump->AddBump(push, 0);
  if (bump->bumpPower.y < least) bump->AddBump(0, push);
}

void Bump::Describe(Fields& fields) { MEMBERS(fields, bumpPowerMultiplierScale, useGuiTime); }

void Bump::TryOut() {
  constexpr float power = 0.5f, nearlyStill = 0.1f;
  for (float* axis : {&bumpPower.x, &bumpPower.y})
    if (*axis < nearlyStill) *axis = power;
}

void Bump::OnStep() {
  if (std::exchange(isDisplaced, false)) object().SetLocalPosition(startPosition);
}

void Bump::OnLateStep() {
  constexpr float unitsPerPower = 0.12f, decay = 4;  // power lost in a second
  if (engine::Device::Platform() == engine::Device::Kind::Editor && engine::Input::KeyHeld(engine::Key::Seven))
    TryOut();
  bool standsStill = pauseBump || engine::Time::Delta() == 0;
  if (standsStill || bumpPower == Vector2(0)) return;
  isDisplaced = true;
  Vector2 jitter(Random::Range(-1.0f, 1.0f), Random::Range(-1.0f, 1.0f));
  startPosition = object().LocalPosition();
  object().SetPosition(object().Position() + Vector3(jitter * bumpPower * unitsPerPower * bumpPowerMultiplierScale, 0));
  float lost = decay * (useGuiTime ? GameTime::guiDeltaTime : GameTime::deltaTime);
  bumpPower = glm::max(Vector2(0), bumpPower - lost);
}
