#include "ui/play/TutorialHands.h"

#include "engine/device/Device.h"
#include "engine/sprites/Sprite.h"
#include "heroine/Heroine.h"
#include "kit/GameTime.h"
#include "services/GameSettings.h"

void TutorialHandDrag::Describe(Fields& fields) {
  MEMBERS(fields, movementCurve, fadeOutSeparationX, dragDirection, waitForAppearTime, sprite);
}

const TutorialHandDrag::Gesture& TutorialHandDrag::Script() const {
  static const Gesture once{{{0.5f, 2}}, {{0.8f, 2}}, true};
  return once;
}

const TutorialHandDrag::Gesture& TutorialHandDragPingPong::Script() const {
  static const Gesture thereAndBack{{{0, 1.5f}, {2.5f, 4}}, {{1, 1.5f}, {3.4f, 3.95f}}, false, 2};
  return thereAndBack;
}

void TutorialHandDrag::Initialise() {
  startTime = GameTime::time;
  startPosition = object().Position();
  sprite->Require<engine::Sprite>().color.a = 0;
  isFadingOut = false;
}

void TutorialHandDrag::FadeOut() {
  if (!std::exchange(isFadingOut, true)) lastAlpha = sprite->Require<engine::Sprite>().color.a;
}

void TutorialHandDrag::Press(bool isNewPressed) {
  if (std::exchange(isPressed, isNewPressed) != isNewPressed)
    sprite->Require<SpriteAnimator>().PlayFrom(isPressed ? "press" : "unpress");
}

void TutorialHandDrag::OnStep() {
  constexpr float reach = 3, fadeTime = 0.5f, lastFadeTime = 0.7f;
  if (engine::Device::Platform() == engine::Device::Kind::Desktop) return;
  if (const Heroine* heroine = Heroine::Instance()) {
    Vector3 place = heroine->object().Position();
    if (place.x > startPosition.x + fadeOutSeparationX || place.y < startPosition.y) FadeOut();
  }

  const Gesture& script = Script();
  float time = GameTime::time - startTime - waitForAppearTime, played = time - script.pause;
  float round = movementCurve.Length(), now = played < 0 || round <= 0 ? 0 : engine::Repeat(played, round);
  auto isIn = [&](const std::vector<Gesture::Span>& spans) {
    return played >= 0 && std::any_of(spans.begin(), spans.end(), [&](auto& span) { return span.Has(now); });
  };
  float end = script.presses.back().to;
  float wanted = script.fadesBetweenRounds ? std::min({now / fadeTime, 1.0f, (end + fadeTime - now) / fadeTime}) : time;
  float& alpha = sprite->Require<engine::Sprite>().color.a;
  alpha = isFadingOut ? std::max(alpha - lastAlpha * GameTime::deltaTime / lastFadeTime, 0.0f) : Clamp01(wanted);
  Press(isIn(script.presses));
  if (auto* trail = sprite->Get<SpriteTrail>())
    if (bool drops = isIn(script.trails) && !isFadingOut; drops != trail->IsDropping())
      drops ? trail->StartDropping() : trail->StopDropping();
  float side = GameServices::GameSettings::Instance().InvertControls ? 1.0f : -1.0f;
  object().SetPosition(startPosition + dragDirection * (side * reach * movementCurve.At(now)));
}
