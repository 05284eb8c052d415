#include "objects/furnace/PlatformMovement.h"

#include "engine/input/Input.h"
#include "kit/GameTime.h"
#include "kit/Logging.h"

void PlatformMovement::OnCreate() {
  phase = Random::Range(0.0f, 100.0f);
  if (object().Children().empty()) return Logging::LogError(object().name + " has nothing to move");
  moved = object().Children()[0];
}

void PlatformMovement::OnStep() {
  using engine::Key, engine::Input::KeyWentDown;
  constexpr float screen = 9, resizePace = 1.34f;
  for (auto [key, step] :
       {std::pair(Key::W, Vector2(0, screen)), {Key::S, {0, -screen}}, {Key::A, {-screen, 0}}, {Key::D, {screen, 0}}})
    if (KeyWentDown(key)) offset += step;
  if (!moved) return;
  float time = GameTime::time;
  Vector2 sway = amplitude * glm::cos(time * speed + phase) + offset;
  moved->SetPosition(object().Position() + Vector3(sway, 0));
  Vector2 pulse =
      glm::abs(glm::sin(Vector2(time * resizePace * resizeSpeed.x + phase, time * resizeSpeed.y)) * resizeFactor);
  moved->SetLocalScale(object().LocalScale() * Vector3(1.0f + pulse, 1));
}
