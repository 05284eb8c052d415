#pragma once
#include <deque>

#include "engine/tween/Tween.h"
#include "kit/SceneMemory.h"
#include "ui/boards/UIAchievementCard.h"

namespace VexaUI {

/// The banner for a trophy that has just been won, or for its next tier. The trophy comes from above as it was, and
/// changes before the player's eyes. Several come one after the other. It makes room for the counters of the run.
class UIAchievementNotification : public Component, public OnlyOne<UIAchievementNotification> {
 public:
  static bool IsShowing() { return Instance() && Instance()->isPlaying; }
  /// Shows how far she has come, in place of a trophy won.
  void ShowStatistic(const Achievements::Achievement& achievement);

  void Describe(Fields& fields) override { MEMBERS(fields, card); }

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  void OnAchievementUnlocked(const Achievements::Achievement& achievement);
  void ShowNext();
  void ShowAchievement(const Achievements::Achievement& achievement);
  void SlideIn();
  void SlideOut();

  Ref<UIAchievementCard> card;
  std::deque<const Achievements::Achievement*> achievementsQueue;
  engine::Sequence sequence;
  bool isPlaying = false;
};

}  // namespace VexaUI
