#include "ui/tale/BeachLogo.h"

#include "engine/graphics/Graphics.h"

using engine::Easing, engine::Sequence;
namespace Tweens = engine::Tweens;

void VexaUI::UIBeachLogo::OnCreate() { object().Require<engine::Image>().visible = false; }

void VexaUI::UIBeachLogo::Show() {
  constexpr float below = -60, small = 0.8f, large = 1.5f;
  constexpr float comes = 3, gleams = 8.75f, leaves = 9.5f, time = 2;  // seconds
  constexpr float fromItsMiddle = -0.85f, fromEverywhere = 1;
  static const int levelId = engine::Graphics::ValueId("_Level"),  // 1 hidden, 0 whole
      grainId = engine::Graphics::ValueId("_NoiseTexMultiplier"), highlightId = engine::Graphics::ValueId("_Highlight");
  auto& image = object().Require<engine::Image>();
  auto& element = object().Require<engine::Element>();
  image.visible = true;
  image.Apply(grainId, fromItsMiddle);
  image.Apply(levelId, 1.0f);
  object().SetLocalScale({small, small, 1});
  element.anchoredPosition = {0, below};

  sequence.Stop();
  sequence = Sequence();
  sequence.Insert(comes, Tweens::Shade(image, levelId, 0, time).Ease(Easing::CubicEaseOut));
  sequence.Insert(comes, Tweens::To(object(), element.anchoredPosition, {0, 0}, time).Ease(Easing::CubicEaseOut));
  sequence.Insert(comes, Tweens::Scale(object(), {1, 1, 1}, time).Ease(Easing::CubicEaseOut));
  sequence.Insert(gleams, Tweens::Shade(image, highlightId, 0.5f, 1)
                              .Ease(Easing::CubicEaseIn)
                              .Loops(2, engine::Wrap::BackAndForth));
  sequence.Insert(leaves, {this, [&image] { image.Apply(grainId, fromEverywhere); }});
  sequence.Insert(leaves, Tweens::Shade(image, levelId, 1, time).Ease(Easing::CubicEaseIn));
  sequence.Insert(leaves, Tweens::Scale(object(), {large, large, 1}, time).Ease(Easing::CubicEaseIn));
  sequence.Call({this, [this] { object().SetActive(false); }});
}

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
