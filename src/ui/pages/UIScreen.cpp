#include "ui/pages/UIScreen.h"

#include "audio/AudioPlayer.h"
#include "engine/animation/Animator.h"
#include "engine/interface/Image.h"
#include "engine/interface/LayoutGroup.h"
#include "engine/maths/Functions.h"
#include "engine/sprites/SpriteAnimator.h"
#include "engine/time/Time.h"
#include "kit/Instances.h"
#include "ui/pages/UIOverlayFx.h"

namespace VexaUI {

static std::vector<Ref<UIScreen>> opened;  // pages that stop play
static const ForgetScene forget([](SceneMemory::Moment moment) {
  if (moment == SceneMemory::Moment::LevelUnloaded) opened.clear();
});

void UIScreen::Describe(Fields& fields) {
  MEMBERS(fields, transitionType, transitionTime, stopsPlay, closesByStone, leadsBack);
  fields.Operation("OpenScreen", &UIScreen::OpenScreen);
  fields.Operation("CloseScreen", &UIScreen::CloseScreen);
  fields.Operation("PlayCloseAudio", &UIScreen::PlayCloseAudio);
}

void UIScreen::OnCreate() {
  night = object().Get<engine::Image>("night");
  if (night) nightAlpha = night->color.a;
}

std::vector<UIScreen*> UIScreen::Opened() {
  std::vector<UIScreen*> all;
  for (const Ref<UIScreen>& page : opened)
    if (page && page->isOpen) all.push_back(page);
  return all;
}

bool UIScreen::IsAnyOpen() { return !Opened().empty(); }

void UIScreen::OpenScreen() { SetOpen(true, false); }
void UIScreen::OpenScreenInstant() { SetOpen(true, true); }
void UIScreen::CloseScreen() { SetOpen(false, false); }
void UIScreen::CloseScreenInstant() { SetOpen(false, true); }
void UIScreen::PlayCloseAudio() { AudioPlayer::uiButtonClose.Play(); }

void UIScreen::FitTo(engine::Element& page, const Object& content) {
  float frame = -content.Require<engine::Element>().sizeDelta.y;
  page.SetHeight(content.Require<engine::LayoutGroup>().ContentAlong(1) + frame);
}

void UIScreen::SetOpen(bool open, bool atOnce) {
  bool isChange = isOpen != open, wasHere = place == 0;
  isOpen = open;
  if (isChange && open) {
    age = 0;
    if (wasHere || place == 1) place = -1;  // it asks something new just as it was answered
  }
  if (atOnce) place = open ? 0 : 1;
  std::erase_if(opened, [this](const Ref<UIScreen>& page) { return !page || page == this; });
  if (open && stopsPlay) opened.push_back(this);
  object().SetActive(open || !atOnce);
  if (open) object().MoveToEnd();
  if (auto* canvas = object().Get<engine::Canvas>()) canvas->takesInput = open;
  if (auto* animator = object().Get<engine::Animator>())
    animator->SetTrigger(std::string(open ? "Open" : "Close") + (atOnce ? " Instant" : ""));
  if (isChange && Uses({UIScreenTransitionType::Dissolve}))
    open ? AudioPlayer::uiMenuOpen.Play() : AudioPlayer::uiMenuClose.Play();
  if (isChange) open ? OnOpen() : OnClose();
  Show();
}

void UIScreen::OnStep() {
  float end = isOpen ? 0 : 1, passed = std::min(engine::Time::UnscaledDelta(), 0.1f);  // in case the phone was put away
  age += passed;
  if (place == end) return;
  float step = transitionTime > 0 ? passed / transitionTime : 2;
  place = place < end ? std::min(place + step, end) : std::max(place - step, end);
  Show();
  if (place == 0) RaiseDust();
  if (place == 1) object().SetActive(false);
}

void UIScreen::RaiseDust() const {
  Object* dust = object().Child("dust");
  if (!dust) return;
  dust->SetActive(true);
  for (SpriteAnimator* cloud : dust->AllBelow<SpriteAnimator>()) cloud->PlayFrom(cloud->defaultClip);
}

bool UIScreen::Uses(std::initializer_list<UIScreenTransitionType> types) const {
  return std::find(types.begin(), types.end(), transitionType) != types.end();
}

/// It comes from below and leaves above, or comes from the right and goes back there, or fades. It gets faster and
/// faster, and lands like a slab.
void UIScreen::Show() const {
  using enum UIScreenTransitionType;
  constexpr float punch = 0.1f;
  float offset = place < 0 ? std::pow(1 + place, 3.0f) - 1 : std::pow(place, 3.0f), away = std::abs(offset);
  auto* page = object().Get<engine::Element>();
  if (page) {
    if (Uses({Vertical, VerticalFade})) page->anchoredPosition.y = offset * page->Size().y;
    if (Uses({Horizontal, HorizontalFade})) page->anchoredPosition.x = away * page->Size().x;
  }
  if (page && night && !Uses({Fade, Scale, Dissolve})) {
    night->object().Require<engine::Element>().anchoredPosition = -page->anchoredPosition;
    night->color.a = nightAlpha * (1 - away);
  }
  if (auto* group = object().Get<engine::CanvasGroup>()) {
    if (Uses({VerticalFade, HorizontalFade, Fade, Scale})) group->alpha = Uses({Scale}) && place <= 0 ? 1 : 1 - away;
    if (Uses({Dissolve})) group->alpha = std::abs(place) < 0.5f ? 1 : 0;
  }
  if (auto* light = Uses({Dissolve}) ? object().GetBelow<UIOverlayFx>(Inactive::Include) : nullptr)
    light->SetLevel(std::abs(1 - 2 * std::abs(place)));
  if (Uses({Scale}) && place <= 0) {
    float size = 1 + punch * std::sin(place * 3 * engine::pi) * place;
    object().SetLocalScale({size, size, 1});
  }
}

}  // namespace VexaUI
