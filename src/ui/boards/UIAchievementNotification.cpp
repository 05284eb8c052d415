#include "ui/boards/UIAchievementNotification.h"

#include "audio/AudioPlayer.h"
#include "engine/interface/Element.h"
#include "services/AchievementsSystem.h"

namespace VexaUI {

using Achievements::Achievement;

void UIAchievementNotification::OnCreate() {
  SetInstance(this);
  card->object().SetActive(false);
  Achievements::AchievementsSystem::OnAchievementUnlocked.Add(
      {this, &UIAchievementNotification::OnAchievementUnlocked});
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
  constexpr float above = 80, below = -6, slideTime = 0.15f, beforeTime = 0.5f, readTime = 2.2f;
  static constexpr const UiAudio* sounds[] = {&AudioPlayer::uiAchievementCompleteBronze,
                                              &AudioPlayer::uiAchievementCompleteSilver,
                                              &AudioPlayer::uiAchievementCompleteGold};
  int tier = achievement.Tiered() ? std::max(achievement.GetCurrentTierNumber(), 1) : 3;
  card->Init(achievement);
  card->ChangeGraphicsToTier(achievement.Tiered() ? tier - 1 : 0);
  auto& element = card->object().Require<engine::Element>();
  element.anchoredPosition.y = above;
  auto slideTo = [&](float y) { return engine::Tweens::To(element, element.anchoredPosition.y, y, slideTime); };
  sequence = engine::Sequence();
  sequence.Append(slideTo(below).Ease(engine::Easing::CubicEaseOut))
      .Call({this, [tier] { sounds[tier - 1]->Play(); }})
      .Wait(beforeTime)
      .Call({this,
             [this, tier] {
               card->ChangeGraphicsToTier(tier);
               engine::Tweens::Punch(card->object(), 0.1f, 0.25f);
             }})
      .Wait(readTime)
      .Call({this, [] { AudioPlayer::uiAchievementCompleteClose.Play(); }})
      .Append(slideTo(above).Ease(engine::Easing::CubicEaseIn))
      .Call({this, &UIAchievementNotification::ShowNext});
}

}  // namespace VexaUI
