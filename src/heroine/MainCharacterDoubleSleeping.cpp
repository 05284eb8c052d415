#include "heroine/MainCharacterDoubleSleeping.h"

#include "heroine/MainCharacterMove.h"
#include "kit/GameTime.h"

void MainCharacterDoubleSleeping::OnCreate() {
  sprite = object().GetBelow<engine::Sprite>();
  startAlpha = std::exchange(sprite->color.a, 0);
}

void MainCharacterDoubleSleeping::FadeIn() {
  constexpr float delay = 0.5f;
  fadeStartTime = GameTime::time + delay;
  const MainCharacterMove& heroine = *MainCharacterMove::Instance();
  object().SetPosition(heroine.object().Position());
  sprite->flipX = !heroine.IsLookingRight();
}

void MainCharacterDoubleSleeping::OnStep() {
  constexpr float fadeInTime = 3, fadeOutTime = 1.5f;
  if (fadeStartTime < 0) return;
  float passed = GameTime::time - fadeStartTime;
  sprite->color.a =
      startAlpha * (InverseLerp(0, fadeInTime, passed) - InverseLerp(fadeInTime, fadeInTime + fadeOutTime, passed));
}
