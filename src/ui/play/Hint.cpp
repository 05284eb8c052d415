#include "ui/play/Hint.h"

#include "audio/AudioPlayer.h"
#include "engine/graphics/Camera.h"
#include "engine/time/Time.h"
#include "services/GameSettings.h"
#include "ui/pages/UIScreen.h"
#include "ui/pages/UIScreenRoot.h"
#include "ui/play/UIGearButton.h"

namespace VexaUI {

void HintPart::OnCreate() {
  height = object().Require<engine::Element>().anchoredPosition.y;
  side = object().LocalScale().x;
  object().Require<engine::CanvasGroup>().alpha = 0;
}

void HintPart::Show() {
  if (std::exchange(isWanted, true)) return;
  if (shown > 0) return;
  wait = waitTime;
  shownTime = 0;
  way = -1;
}

void HintPart::OnStep() {
  constexpr float faintest = 0.65f, pulseTime = 2;  // share, seconds
  float passed = engine::Time::Delta();
  bool isComing = isWanted && (wait -= passed) <= 0;
  if (calls && isComing && shown == 0) AudioPlayer::uiTextLineAppear.Play();
  float step = passed / std::max(isWanted ? fadeTime : hideTime, 0.01f);
  shown = engine::MoveTowards(shown, isComing ? 1 : 0, step);
  if (isComing || !isWanted) way = engine::MoveTowards(way, isWanted ? 0 : 1, step);
  if (shown == 1) shownTime += passed;
  float pulse = calls ? 0.5f - 0.5f * std::cos(shownTime * 2 * engine::pi / pulseTime) : 0;
  object().Require<engine::CanvasGroup>().alpha = shown * Lerp(1, faintest, pulse);
  object().Require<engine::Element>().anchoredPosition.y = height + drift * way;
  if (drags) object().SetLocalScale({GameServices::GameSettings::Instance().InvertControls ? side : -side, 1, 1});
}

Hint* Hint::Find(std::string_view name) { return UIScreenRoot::Only<Hint>(name, UIScreenRoot::Layer::Play); }

void Hint::Show(std::string_view name) {
  if (Hint* hint = Find(name)) hint->SetVisible(true);
}

void Hint::Show(std::string_view name, Vector2 worldPlace) {
  Hint* hint = Find(name);
  if (!hint) return;
  hint->worldPlace = worldPlace;
  hint->SetVisible(true);
}

void Hint::OnLateStep() {
  const engine::Camera* camera = engine::Camera::Main();
  if (!worldPlace || !camera) return;
  const auto& layer = object().Parent()->Require<engine::Element>();
  Vector2 corner = Flat(camera->ToWorld({0, 0})), pixel = Flat(camera->ToWorld({1, 1})) - corner;
  object().Require<engine::Element>().anchoredPosition =
      layer.FromPixels((*worldPlace - corner) / pixel) - layer.Area().Center();
}

void Hint::Hide(std::string_view name) {
  if (Object* made = UIScreenRoot::Find(name, UIScreenRoot::Layer::Play)) made->Require<Hint>().SetVisible(false);
}

void Hint::SetVisible(bool isVisible) {
  if (isVisible) object().SetActive(true);
  if (highlightsGear) UIGearButton::SetButtonState(isVisible ? UIGearButtonState::Highlight : UIGearButtonState::None);
  for (HintPart* part : object().AllBelow<HintPart>(Inactive::Include)) isVisible ? part->Show() : part->Hide();
}

/// Switches the hint off once all its parts have faded. Otherwise its hands would go on, and be heard.
void Hint::OnStep() {
  if (highlightsGear && UIScreen::IsAnyOpen()) SetVisible(false);
  std::vector<HintPart*> parts = object().AllBelow<HintPart>(Inactive::Include);
  if (std::none_of(parts.begin(), parts.end(), [](HintPart* part) { return part->IsVisible(); }))
    object().SetActive(false);
}

}  // namespace VexaUI
