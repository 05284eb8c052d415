#include "ui/pages/UITooltip.h"

#include "engine/interface/Canvas.h"

namespace VexaUI {

constexpr float fadeTime = 0.15f, holdTime = 2;

/// A label that is already there only moves.
void UITooltip::Show(const std::string& text, const Object& target, Vector2 offset, bool useTerm,
                     const engine::Localisation::Parameters& parameters) {
  auto& group = object().Require<engine::CanvasGroup>();
  auto& element = object().Require<engine::Element>();
  object().SetActive(true);
  label->Show(text, useTerm);
  label->SetParameters(parameters);
  element.anchoredPosition = Flat(object().Parent()->ToLocal(target.Position())) / engine::unitsPerPixel + offset;
  if (!std::exchange(isShown, true)) group.alpha = 0;
  engine::Tweens::Stop(group);
  engine::Tweens::Fade(group, 1, fadeTime);
}

void UITooltip::ShowAndHide(const std::string& text, const Object& target, Vector2 offset, bool useTerm,
                            const engine::Localisation::Parameters& parameters) {
  isShown = false;
  Show(text, target, offset, useTerm, parameters);
  FadeOut(fadeTime + holdTime);
}

void UITooltip::Hide() {
  if (!isShown) return;
  engine::Tweens::Stop(object().Require<engine::CanvasGroup>());
  FadeOut(0);
}

void UITooltip::FadeOut(float delay) {
  isShown = false;
  auto away = [this] { object().SetActive(false); };
  engine::Tweens::Fade(object().Require<engine::CanvasGroup>(), 0, fadeTime).Delay(delay).OnComplete({this, away});
}

}  // namespace VexaUI
