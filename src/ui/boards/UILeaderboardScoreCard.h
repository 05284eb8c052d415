#pragma once
#include "engine/interface/Image.h"
#include "engine/text/Text.h"
#include "engine/tween/Tween.h"
#include "ui/results/UIScoreLabel.h"

namespace VexaUI {

/// The score of a run. It grows medal by medal, and a copy of it flies to its place among the others.
class UILeaderboardScoreCard : public Component {
 public:
  void Reset() { SetScore(0); }
  void SetScore(int score);
  int Score() const { return currentScore; }
  void AddToScore(int scoreToAdd, float secondsToCount, bool playSound = true);

  /// Flies from another card's height to a point of its parent, and is then gone.
  void JumpToLeaderboardList(const UILeaderboardScoreCard& from, int score, Vector2 place,
                             const Callback<void()>& onJumpComplete);

  void Describe(Fields& fields) override { MEMBERS(fields, scoreLabel, deltaLabel, shadowImage); }

 private:
  Ref<UIAnimatedScoreLabel> scoreLabel;
  Ref<engine::Text> deltaLabel;  // what has just been added
  Ref<engine::Element> shadowImage;
  int currentScore = 0;
  engine::Sequence addScoreSequence;
};

}  // namespace VexaUI
