#include "ui/results/UIScoreLabel.h"

#include "audio/AudioPlayer.h"
#include "engine/text/Text.h"
#include "engine/time/Time.h"
#include "ui/pages/UIUtils.h"

namespace VexaUI {

std::string UIScoreLabel::Format(int value) const {
  return isTimeLabel ? UIUtils::GetTimeString(value) : UIUtils::GetNumberString(value);
}

void UIScoreLabel::SetScore(int newScore) {
  currentScore = newScore;
  std::string text = newScore == unknown ? "???" : newScore == none ? "-" : Format(newScore);
  if (totalScore > 0) {
    std::string total = "/" + Format(totalScore);
    text += totalSize == 0 ? total : "<size=" + std::to_string(static_cast<int>(totalSize)) + "px>" + total + "</size>";
  }
  if (auto* label = object().Get<engine::Text>()) label->Set(text);
}

void UIAnimatedScoreLabel::SetScore(int newScore) {
  Stop();
  UIScoreLabel::SetScore(newScore);
}

void UIAnimatedScoreLabel::SetScore(int newScore, float timeToCount, bool playSound) {
  Stop();
  startScore = Score();
  targetScore = newScore;
  targetAnimationTime = timeToCount;
  plays = playSound;
  isAnimating = true;
}

void UIAnimatedScoreLabel::Stop() {
  isAnimating = false;
  animationTime = 0;
  if (std::exchange(isPlayingLoopAudio, false)) AudioPlayer::uiScoreCountLoop.Stop();
}

/// Rounded away from the target, so that this is only seen at the end.
void UIAnimatedScoreLabel::OnStep() {
  if (!isAnimating) return;
  animationTime += engine::Time::Delta();
  if (animationTime > targetAnimationTime) {
    Stop();
    if (plays) AudioPlayer::uiScoreCountIncrement.Play();
    return UIScoreLabel::SetScore(targetScore);
  }
  float left = 1 - animationTime / targetAnimationTime;
  double difference = static_cast<double>(targetScore) - startScore,
         exact = startScore + difference * (1 - left * left * left);
  int value = static_cast<int>(difference > 0 ? std::floor(exact) : std::ceil(exact));
  if (plays) Tick(value);
  UIScoreLabel::SetScore(value);
}

/// A stream while the score runs, single drops when it comes near.
void UIAnimatedScoreLabel::Tick(int value) {
  constexpr int near = 5;
  bool isFar = std::abs(targetScore - value) >= near;
  if (isFar && !std::exchange(isPlayingLoopAudio, true)) AudioPlayer::uiScoreCountLoop.Play();
  if (isFar || value == Score()) return;
  if (std::exchange(isPlayingLoopAudio, false)) AudioPlayer::uiScoreCountLoop.Stop();
  AudioPlayer::uiScoreCountIncrement.Play();
}

}  // namespace VexaUI
