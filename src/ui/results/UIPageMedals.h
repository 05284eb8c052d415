#pragma once
#include "engine/sprites/Sprite.h"
#include "ui/boards/UILeaderboardScoreCard.h"
#include "ui/pages/UITooltip.h"
#include "ui/play/UITutorialPrompt.h"
#include "ui/results/MedalResult.h"
#include "ui/results/UIMedal.h"

namespace VexaUI {

/// The first page of the results. One medal after the other waxes as far as the run has earned it, and adds its share
/// to the score. A tap leads on to the next step; at the end each medal can be looked at again.
class UIPageMedals : public Component, public engine::PointerListener {
 public:
  enum class SequenceStep {
    StartIdle,
    MoveMedal,
    GrowMedal,
    CountScoreAndMedal,
    ShineMedal,
    ShowMedalTutorial,
    CountLeaderboardScore,
    ShrinkMedal,
    FinishIdle
  };

  void Begin(std::vector<MedalResult> newResults, const Callback<void()>& onEndMedalsSequence);
  bool HasEnded() const { return step == SequenceStep::FinishIdle; }
  void SkipToEndStep();
  const UILeaderboardScoreCard& ScoreCard() const { return *scoreCard; }

  void Describe(Fields& fields) override;
  bool OnClick(const engine::PointerEvent&) override { return SkipStep(), true; }

 protected:
  void OnFirstRun() override;
  void OnStep() override;
  void OnLateStep() override;

 private:
  void GoOn();
  SequenceStep NextStep();
  float DoCurrentStep();
  void SkipStep();
  void End();

  const MedalResult& Current() const { return results[currentMedalIndex]; }
  UIMedal& Medal() const { return *medals[currentMedalIndex]; }
  int ScoreUpTo(size_t count) const;
  void ShowDisplay(const MedalResult& result, int score);
  void FadeDisplay(float alpha, float time, float delay = 0);  // of the score below the medals
  void ShowTargets(int color, bool animated);
  void ShowTutorial();
  void ShowBestTag(bool doShow);
  void MoveTo(const std::pair<float, float>& heights, bool isInstant);
  void OnMedalSelected(UIMedal* medal);
  void OnMedalFilled(int color) { ShowTargets(color, true); }

  std::vector<Ref<UIMedal>> medals;
  Ref<engine::Element> medalsRoot;
  Ref<engine::Image> scoreIcon;
  Ref<UIAnimatedScoreLabel> scoreDisplay;  // below a group that shows and hides it
  Ref<UIMedalsTargets> medalsTargets;
  Ref<engine::Element> bestTag;
  Ref<engine::Sprite> she;
  Ref<UILeaderboardScoreCard> scoreCard;
  Ref<UITooltip> tooltip;

  std::vector<MedalResult> results;
  SequenceStep step = SequenceStep::FinishIdle;
  size_t currentMedalIndex = 0;
  float wait = 0;  // seconds until the next step
  Ref<UITutorialPrompt> tutorial;
  Callback<void()> onEnd;
};

}  // namespace VexaUI
