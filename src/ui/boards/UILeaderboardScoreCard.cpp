#include "ui/boards/UILeaderboardScoreCard.h"

#include "audio/AudioPlayer.h"
#include "kit/Haptics.h"
#include "ui/pages/UIUtils.h"

namespace VexaUI {

namespace Tweens = engine::Tweens;
using engine::Easing;

void UILeaderboardScoreCard::SetScore(int score) {
  addScoreSequence.Stop();
  deltaLabel->color.a = 0;
  scoreLabel->SetScore(currentScore = score);
}

void UILeaderboardScoreCard::AddToScore(int scoreToAdd, float secondsToCount, bool playSound) {
  constexpr float fadeTime = 0.25f, readTime = 1, aside = -10;
  SetScore(currentScore);
  scoreLabel->SetScore(currentScore += scoreToAdd, secondsToCount, false);
  if (playSound) AudioPlayer::uiScoreCounter.Play();
  deltaLabel->Set((scoreToAdd < 0 ? "-" : "+") + UIUtils::GetNumberString(std::abs(scoreToAdd)));
  deltaLabel->color = scoreToAdd < 0 ? TextColorRed : TextColorGreen;
  deltaLabel->color.a = 0;
  auto& element = deltaLabel->object().Require<engine::Element>();
  element.anchoredPosition.x = aside;
  addScoreSequence = engine::Sequence();
  addScoreSequence.Append(Tweens::Fade(*deltaLabel, 1, fadeTime))
      .Join(Tweens::To(element, element.anchoredPosition.x, 0, fadeTime))
      .Wait(readTime)
      .Append(Tweens::Fade(*deltaLabel, 0, fadeTime));
}

/// It comes towards the player, and drops. Its shadow waits where it will land.
void UILeaderboardScoreCard::JumpToLeaderboardList(const UILeaderboardScoreCard& from, int score, Vector2 place,
                                                   const Callback<void()>& onJumpComplete) {
  constexpr float riseTime = 0.5f, holdTime = 0.35f, fallTime = 0.5f, height = 40, near = 1.5f;
  object().SetActive(true);
  SetScore(score);
  auto& card = object().Require<engine::Element>();
  card.anchorMin = card.anchorMax = {0.5f, 0.5f};
  const auto& above = object().Parent()->Require<engine::Element>();
  card.anchoredPosition = {place.x, above.FromWorld(from.object().Position()).y};
  shadowImage->object().SetActive(true);
  shadowImage->anchoredPosition = place;
  auto& shade = shadowImage->object().Require<engine::Image>();
  shade.color.a = 0;
  AudioPlayer::uiLeaderboardSuccess.Play();
  engine::Sequence()
      .Append(Tweens::To(card, card.anchoredPosition, {place.x, height}, riseTime).Ease(Easing::CubicEaseOut))
      .Join(Tweens::Scale(object(), {near, near, 1}, riseTime).Ease(Easing::CubicEaseOut))
      .Join(Tweens::Fade(shade, 0.4f, riseTime))
      .Wait(holdTime)
      .Append(Tweens::To(card, card.anchoredPosition, place, fallTime).Ease(Easing::CubicEaseIn))
      .Join(Tweens::Scale(object(), {1, 1, 1}, fallTime).Ease(Easing::CubicEaseIn))
      .Call({this, [this, onJumpComplete] {
               object().SetActive(false);
               shadowImage->object().SetActive(false);
               Haptics::Vibrate(HapticsPattern::HeavyImpact);
               onJumpComplete();
             }});
}

}  // namespace VexaUI
