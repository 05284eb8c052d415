#include "ui/pages/UIOverlayFx.h"

#include "engine/graphics/Graphics.h"

namespace VexaUI {

constexpr float fromMargin = 1, fromEverywhere = -0.9f;

void UIOverlayFx::Show() {
  static const int levelId = engine::Graphics::ValueId("_Level"),
                   grainId = engine::Graphics::ValueId("_NoiseTexMultiplier");
  auto& image = object().Require<engine::Image>();
  image.Apply(levelId, level);
  image.Apply(grainId, grain);
  object().SetActive(level < 1);
}

void UIOverlayFx::SetLevel(float newLevel) {
  change.Stop();
  level = newLevel;
  Show();
}

void UIOverlayFx::Dissolve(float newGrain, float to, float time, const OnEnd& onEnd) {
  grain = newGrain;
  tint.Stop();
  SetLevel(1 - to);
  object().SetActive(true);
  change = engine::Tweens::To(*this, level, to, time).OnUpdate({this, &UIOverlayFx::Show}).OnComplete(onEnd);
  change.Ease(to == 0 ? engine::Easing::SineEaseIn : engine::Easing::SineEaseOut);
}

void UIOverlayFx::DissolveIn(float time, const OnEnd& onEnd) { Dissolve(fromEverywhere, 0, time, onEnd); }
void UIOverlayFx::DissolveOut(float time, const OnEnd& onEnd) { Dissolve(fromMargin, 1, time, onEnd); }

void UIOverlayFx::DissolveIn(float time, Color from, Color to, const OnEnd& onEnd) {
  DissolveIn(time, onEnd);
  auto& image = object().Require<engine::Image>();
  image.color = from;
  tint = engine::Tweens::Tint(image, to, time).Ease(engine::Easing::SineEaseIn);
}

void UIOverlayFx::DissolveInFromMargin(float time, Color from, Color to, const OnEnd& onEnd) {
  DissolveIn(time, from, to, onEnd);
  grain = fromMargin;
}

}  // namespace VexaUI
