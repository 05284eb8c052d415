#include "ui/boards/UIAchievementNotification.h"

#include "audio/AudioPlayer.h"
#include "engine/interface/Element.h"
#include "engine/time/Time.h"
#include "services/AchievementsSystem.h"
#include "ui/play/UIGameHudStats.h"

namespace VexaUI {

using Achievements::Achievement;

void UIAchievementNotification::OnCreate() {
  SetInstance(this);
  card->object().SetActive(false);
  Achievements::AchievementsSystem::OnAchievementUnlocked.Add(
      {this, &UIAchievementNotification::OnAchievementUnlocked});
}

void UIAchievementNotification::OnStep() {
  constexpr float counters = 30, titles = 7, speed = 200, sheer = 0.25f;
  bool isInRun = UIGameHudStats::AreSeen();
  float& y = object().Require<engine::Element>().anchoredPosition.y;
  y = engine::MoveTowards(y, isInRun ? -counters : titles, speed * engine::Time::Delta());
  card->object().Require<engine::Image>().color.a = isInRun ? sheer : 1;  // no danger may hide behind it
}

void UIAchievementNotification::OnAchievementUnlocked(const Achievement& achievement) {
  achievementsQueue.push_back(&achievement);
  if (!isPlaying) ShowNext();
}

void UIAchievementNotification::ShowNext() {
  isPlaying = !achievementsQueue.empty();
  card->object().SetActive(isPlaying);
  if (!isPlaying) return;
  const Achievement& next = *achievementsQueue.front();
  achievementsQueue.pop_front();
  ShowAchievement(next);
}

void UIAchievementNotification::ShowAchievement(const Achievement& achievement) {
  constexpr float beforeTime = 0.5f;
  static constexpr const UiAudio* sounds[] = {&AudioPlayer::uiAchievementCompleteBronze,
                                              &AudioPlayer::uiAchievementCompleteSilver,
                                              &AudioPlayer::uiAchievementCompleteGold};
  int tier = achievement.Tiered() ? std::max(achievement.GetCurrentTierNumber(), 1) : 3;
  card->Init(achievement);
  card->ChangeGraphicsToTier(achievement.Tiered() ? tier - 1 : 0);
  auto change = [this, tier] {
    card->ChangeGraphicsToTier(tier);
    engine::Tweens::Punch(card->object(), 0.1f, 0.25f);
  };
  SlideIn();
  sequence.Call({this, [tier] { sounds[tier - 1]->Play(); }}).Wait(beforeTime).Call({this, change});
  SlideOut();
}

void UIAchievementNotification::ShowStatistic(const Achievement& achievement) {
  isPlaying = true;
  card->object().SetActive(true);
  card->Init(achievement);
  card->ShowStatistic();
  SlideIn();
  SlideOut();
}

constexpr float above = 110, slideTime = 0.15f;

void UIAchievementNotification::SlideIn() {
  constexpr float below = -6;
  auto& element = card->object().Require<engine::Element>();
  element.anchoredPosition.y = above;
  sequence = engine::Sequence();
  sequence.Append(
      engine::Tweens::To(element, element.anchoredPosition.y, below, slideTime).Ease(engine::Easing::CubicEaseOut));
}

void UIAchievementNotification::SlideOut() {
  constexpr float readTime = 2.2f;
  auto& element = card->object().Require<engine::Element>();
  sequence.Wait(readTime)
      .Call({this, [] { AudioPlayer::uiAchievementCompleteClose.Play(); }})
      .Append(
          engine::Tweens::To(element, element.anchoredPosition.y, above, slideTime).Ease(engine::Easing::CubicEaseIn))
      .Call({this, &UIAchievementNotification::ShowNext});
}

}  // namespace VexaUI
