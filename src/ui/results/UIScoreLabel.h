#pragma once
#include "kit/Platform.h"

namespace VexaUI {

/// Writes a number or a time into the text beside it, and a total behind it.
class UIScoreLabel : public Component {
 public:
  static constexpr int none = -1, unknown = -2;  // shown as "-" and "???"

  virtual void SetScore(int newScore);
  // Both count from the next score on.
  void SetTotal(int newTotal) { totalScore = newTotal; }  // 0: none
  void SetIsTime(bool isTime) { isTimeLabel = isTime; }
  int Score() const { return currentScore; }

  void Describe(Fields& fields) override { MEMBERS(fields, isTimeLabel, totalScore, totalSize); }

 private:
  std::string Format(int value) const;

  bool isTimeLabel = false;  // whole seconds
  int currentScore = 0, totalScore = 0;
  float totalSize = 0;  // of its letters, where they are smaller than those of the score
};

/// A score label that counts to a new score, first fast, then slowly.
class UIAnimatedScoreLabel : public UIScoreLabel {
 public:
  void SetScore(int newScore) override;  // at once
  void SetScore(int newScore, float timeToCount, bool playSound);

 protected:
  void OnStep() override;
  void OnDisabled() override { Stop(); }

 private:
  void Stop();
  void Tick(int value);

  bool isAnimating = false, plays = false, isPlayingLoopAudio = false;
  float animationTime = 0, targetAnimationTime = 0;  // seconds
  int startScore = 0, targetScore = 0;
};

}  // namespace VexaUI
