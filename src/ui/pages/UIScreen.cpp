#include "ui/pages/UIScreen.h"

#include "audio/AudioPlayer.h"
#include "engine/animation/Animator.h"
#include "engine/maths/Functions.h"
#include "engine/time/Time.h"
#include "kit/Instances.h"

namespace VexaUI {

static std::vector<Ref<UIScreen>> opened;  // that stop play
static const ForgetScene forget([](SceneMemory::Moment moment) {
  if (moment == SceneMemory::Moment::LevelUnloaded) opened.clear();
});

bool UIScreen::IsAnyOpen() {
  return std::any_of(opened.begin(), opened.end(), [](const Ref<UIScreen>& page) { return page && page->isOpen; });
}

void UIScreen::OpenScreen() { Go(true, false); }
void UIScreen::OpenScreenInstant() { Go(true, true); }
void UIScreen::CloseScreen() { Go(false, false); }
void UIScreen::CloseScreenInstant() { Go(false, true); }
void UIScreen::PlayCloseAudio() { AudioPlayer::uiButtonClose.Play(); }

void UIScreen::Go(bool open, bool atOnce) {
  UNBUILT();  // a page that dissolves
  bool isChange = isOpen != open;
  isOpen = open;
  if (open && place == 1) place = -1;
  if (atOnce) place = open ? 0 : 1;
  std::erase_if(opened, [this](const Ref<UIScreen>& page) { return !page || page == this; });
  if (open && stopsPlay) opened.push_back(this);
  object().SetActive(open || !atOnce);
  if (auto* canvas = object().Get<engine::Canvas>()) canvas->takesInput = open;
  if (auto* animator = object().Get<engine::Animator>())
    animator->SetTrigger(std::string(open ? "Open" : "Close") + (atOnce ? " Instant" : ""));
  if (isChange) open ? OnOpen() : OnClose();
  Show();
}

void UIScreen::OnStep() {
  float end = isOpen ? 0 : 1;
  if (place == end) return;
  float step = transitionTime > 0 ? engine::Time::UnscaledDelta() / transitionTime : 2;
  place = place < end ? std::min(place + step, end) : std::max(place - step, end);
  Show();
  if (place == 1) object().SetActive(false);
}

bool UIScreen::Does(std::initializer_list<UIScreenTransitionType> types) const {
  return std::find(types.begin(), types.end(), transitionType) != types.end();
}

/// It comes from below and leaves above, or comes from the right and goes back there, or fades.
void UIScreen::Show() const {
  using enum UIScreenTransitionType;
  constexpr float punch = 0.1f;
  float way = place * std::abs(place), away = std::abs(way);  // slows down where it stays
  if (auto* page = object().Get<engine::Element>()) {
    if (Does({Vertical, VerticalFade})) page->anchoredPosition.y = way * page->Size().y;
    if (Does({Horizontal, HorizontalFade})) page->anchoredPosition.x = away * page->Size().x;
  }
  if (auto* group = object().Get<engine::CanvasGroup>())
    if (Does({VerticalFade, HorizontalFade, Fade, Dissolve, Scale})) group->alpha = 1 - away;
  if (Does({Scale}) && place <= 0) {
    float size = 1 + punch * std::sin(away * 3 * engine::pi) * away;
    object().SetLocalScale({size, size, 1});
  }
}

}  // namespace VexaUI
