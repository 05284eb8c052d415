#include "ui/tale/BeachLogo.h"

#include "engine/graphics/Graphics.h"

using engine::Easing, engine::Sequence;
namespace Tweens = engine::Tweens;

namespace VexaUI {

void UIBeachLogo::OnCreate() { object().Require<engine::Image>().visible = false; }

void UIBeachLogo::Show() {
  constexpr float below = -60, small = 0.8f, large = 1.5f;
  constexpr float comes = 3, gleams = 8.75f, leaves = 9.5f, time = 2;  // seconds
  constexpr float fromItsMiddle = -0.85f, fromEverywhere = 1;
  auto& element = object().Require<engine::Element>();
  object().Require<engine::Image>().visible = true;
  object().SetLocalScale({small, small, 1});
  element.anchoredPosition = {0, below};
  grain = fromItsMiddle;
  level = 1;
  highlight = 0;
  Apply();

  sequence.Stop();
  sequence = Sequence();
  sequence.Insert(comes, Change(level, 0, time).Ease(Easing::CubicEaseOut));
  sequence.Insert(comes, Tweens::To(object(), element.anchoredPosition, {0, 0}, time).Ease(Easing::CubicEaseOut));
  sequence.Insert(comes, Tweens::Scale(object(), {1, 1, 1}, time).Ease(Easing::CubicEaseOut));
  sequence.Insert(gleams, Change(highlight, 0.5f, 1).Ease(Easing::CubicEaseIn).Loops(2, engine::Wrap::BackAndForth));
  sequence.Insert(leaves, {this, [this] { grain = fromEverywhere; }});
  sequence.Insert(leaves, Change(level, 1, time).Ease(Easing::CubicEaseIn));
  sequence.Insert(leaves, Tweens::Scale(object(), {large, large, 1}, time).Ease(Easing::CubicEaseIn));
  sequence.Call({this, [this] { object().SetActive(false); }});
}

engine::Tween UIBeachLogo::Change(float& value, float to, float seconds) {
  return Tweens::To(*this, value, to, seconds).OnUpdate({this, &UIBeachLogo::Apply});
}

void UIBeachLogo::Apply() {
  static const int levelId = engine::Graphics::ValueId("_Level"),
                   grainId = engine::Graphics::ValueId("_NoiseTexMultiplier"),
                   highlightId = engine::Graphics::ValueId("_Highlight");
  auto& image = object().Require<engine::Image>();
  image.Apply(levelId, level);
  image.Apply(grainId, grain);
  image.Apply(highlightId, highlight);
}

}  // namespace VexaUI

void BeachLogo::OnCreate() { object().Require<engine::Sprite>().visible = false; }

void BeachLogo::Show() {
  constexpr float wait = 3, comes = 1.7f, stays = 5.5f, leaves = 0.8f;  // seconds
  auto& sprite = object().Require<engine::Sprite>();
  sprite.visible = true;
  sprite.color.a = 0;
  Sequence sequence;
  sequence.Append(Tweens::Fade(sprite, 1, comes).Ease(Easing::Linear).Delay(wait));
  sequence.Append(Tweens::Fade(sprite, 0, leaves).Ease(Easing::Linear).Delay(stays));
  sequence.Call({this, [this] { object().SetActive(false); }});
}
