#include "ui/menu/ControlsIllustration.h"

#include "engine/time/Time.h"

namespace VexaUI {

void ControlsIllustration::Show(float newSpeed, bool newIsMirrored) {
  speed = newSpeed;
  isMirrored = newIsMirrored;
  time = velocity = 0;
  hand->SetLocalScale({isMirrored ? -1.0f : 1.0f, 1, 1});
  hand->Require<SpriteAnimator>().PlayFrom("drag");
}

/// While the finger slides she gets faster; then she glides on and stops.
void ControlsIllustration::OnStep() {
  constexpr float slideStart = 0.3f, slideEnd = 1.5f, round = 2.25f;  // seconds: those of the hand's clip
  constexpr float slowest = 45, faster = 22, change = 5, walking = 4;
  float passed = std::min(engine::Time::Delta(), 0.1f);
  time = std::fmod(time + passed, round);
  bool isSliding = time > slideStart && time < slideEnd;
  velocity = Lerp(velocity, isSliding ? slowest + faster * speed : 0, 1 - std::exp(-change * passed));
  ground->anchoredPosition.x = std::fmod(ground->anchoredPosition.x - velocity * passed, groundLength);
  vexa->Play(velocity < walking ? "standing" : velocity < slowest / 2 ? "walking" : "running");
}

}  // namespace VexaUI
