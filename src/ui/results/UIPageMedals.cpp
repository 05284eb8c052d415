#include "ui/results/UIPageMedals.h"

#include <numeric>

#include "audio/AudioPlayer.h"
#include "engine/interface/Canvas.h"
#include "engine/time/Time.h"

namespace VexaUI {

namespace Tweens = engine::Tweens;
using enum UIPageMedals::SequenceStep;

// Heights of the medals and of the score below them, as shares of the page
constexpr std::pair<float, float> atWork(0.675f, 0.25f), packedUp(0.62f, 0.34f);

void UIPageMedals::Describe(Fields& fields) {
  MEMBERS(fields, medals, medalsRoot, scoreIcon, scoreDisplay, medalsTargets, bestTag, she, scoreCard, tooltip);
}

void UIPageMedals::OnFirstRun() {
  for (const Ref<UIMedal>& medal : medals) {
    medal->onMedalClicked.Add({this, &UIPageMedals::OnMedalSelected});
    medal->onMedalFilled.Add({this, &UIPageMedals::OnMedalFilled});
  }
}

void UIPageMedals::Begin(std::vector<MedalResult> newResults, const Callback<void()>& onEndMedalsSequence) {
  constexpr float between = 52, introTime = 0.75f;
  results = std::move(newResults);
  onEnd = onEndMedalsSequence;
  for (size_t i = 0; i < medals.size(); ++i) {
    medals[i]->object().SetActive(i < results.size());
    if (i >= results.size()) continue;
    const MedalResult& result = results[i];
    medals[i]->SetIcon(result.kind->icon);
    medals[i]->SetScore(result.score, result.isBest, result.kind->isTime);
    medals[i]->ShowScore(false, true);
    medals[i]->SetMedalColor(result.savedColor);
    float fromMiddle = static_cast<float>(i) - static_cast<float>(results.size() - 1) / 2;
    medals[i]->object().Require<engine::Element>().anchoredPosition.x = between * fromMiddle;
  }
  scoreCard->Reset();
  bestTag->object().SetActive(false);
  for (Object* object : {scoreDisplay->object().Parent(), &medalsTargets->object()}) {
    auto& group = object->Require<engine::CanvasGroup>();
    Tweens::Stop(group);
    group.alpha = 0;
  }
  MoveTo(atWork, true);
  currentMedalIndex = 0;
  step = results.empty() ? FinishIdle : StartIdle;
  wait = introTime;
}

void UIPageMedals::OnStep() {
  if (HasEnded() || (tutorial && tutorial->IsOpen())) return;
  if (std::exchange(tutorial, {})) {
    GameServices::GameSettings::Instance().*Current().kind->hasSeenTutorial = true;
    GameServices::GameSettings::Save();
  }
  if (wait <= 0) return GoOn();  // a frame later than what the last step has set in motion, or its end would be missed
  wait -= engine::Time::Delta();
}

/// On short screens the heroine stands where the figures are, and fades for them.
void UIPageMedals::OnLateStep() {
  constexpr float shortest = 350;  // that has room for both
  bool isShort = object().Require<engine::Element>().Size().y < shortest;
  she->color.a = isShort ? 1 - medalsTargets->object().Require<engine::CanvasGroup>().alpha : 1;
}

void UIPageMedals::GoOn() {
  step = NextStep();
  wait = DoCurrentStep();
}

UIPageMedals::SequenceStep UIPageMedals::NextStep() {
  if (step == MoveMedal && !Current().IsWorthShowing()) return ShrinkMedal;
  if (step != ShrinkMedal) return static_cast<SequenceStep>(static_cast<int>(step) + 1);
  if (currentMedalIndex + 1 == results.size()) return FinishIdle;
  ++currentMedalIndex;
  return MoveMedal;
}

/// Does the present step, and returns how long that takes.
float UIPageMedals::DoCurrentStep() {
  constexpr float moveTime = 0.25f, growTime = 1 / 3.0f, countTime = 2, shineTime = 1.0833f, scoreTime = 2.5f,
                  shrinkTime = 1;
  const MedalResult& result = Current();
  switch (step) {
    case MoveMedal: ShowDisplay(result, 0); return moveTime;
    case GrowMedal:
      AudioPlayer::uiEorMedalSelected.Play();
      Medal().PlayGrow();
      ShowTargets(result.savedColor, false);
      medalsTargets->Show(true);
      FadeDisplay(1, moveTime, moveTime);
      return growTime;
    case CountScoreAndMedal: {
      bool isNew = result.color > result.savedColor;
      float time = std::max(isNew ? Medal().PlayFill(result.color) : Medal().PlayBack(), countTime);
      scoreDisplay->SetScore(result.score, time, true);
      return time;
    }
    case ShineMedal:
      Medal().SetMedalColor(result.BetterColor());
      Medal().PlayShine();
      ShowTargets(result.BetterColor(), true);
      ShowBestTag(result.isBest);
      return shineTime;
    case ShowMedalTutorial: ShowTutorial(); return 0;
    case CountLeaderboardScore:
      scoreDisplay->SetScore(0, countTime, true);
      scoreCard->AddToScore(result.leaderboardScore, countTime);
      return scoreTime;
    case ShrinkMedal:
      Medal().PlayShrink(false);
      Medal().ShowScore(true, false);
      FadeDisplay(0, moveTime);
      medalsTargets->Show(false);
      return shrinkTime;
    case StartIdle:
    case FinishIdle:
      AudioPlayer::uiEorPackingUp.Play();
      End();
      return 0;
  }
  return 0;
}

void UIPageMedals::End() {
  MoveTo(packedUp, false);
  currentMedalIndex = results.size();  // none
  onEnd();
}

/// Shows the outcome of the present step at once, and begins the next one.
void UIPageMedals::SkipStep() {
  if (HasEnded() || tutorial) return;
  if (step != StartIdle && step != MoveMedal) Medal().Punch();
  if (step == CountScoreAndMedal) scoreDisplay->SetScore(Current().score);
  if (step == CountLeaderboardScore) {
    scoreDisplay->SetScore(0);
    scoreCard->SetScore(ScoreUpTo(currentMedalIndex + 1));
  }
  AudioPlayer::uiEorMedalSelected.Play();
  GoOn();
}

void UIPageMedals::SkipToEndStep() {
  if (HasEnded()) return;
  step = FinishIdle;
  tutorial = {};
  for (size_t i = 0; i < results.size(); ++i) {
    medals[i]->SetMedalColor(results[i].BetterColor());
    medals[i]->ShowScore(true, true);
  }
  ShowDisplay(results.back(), 0);
  FadeDisplay(0, 0.25f);
  medalsTargets->Show(false);
  scoreCard->SetScore(ScoreUpTo(results.size()));
  End();
}

int UIPageMedals::ScoreUpTo(size_t count) const {
  return std::accumulate(results.begin(), results.begin() + static_cast<ptrdiff_t>(count), 0,
                         [](int sum, const MedalResult& result) { return sum + result.leaderboardScore; });
}

void UIPageMedals::ShowDisplay(const MedalResult& result, int score) {
  scoreIcon->Show(result.kind->icon);
  scoreDisplay->SetIsTime(result.kind->isTime);
  scoreDisplay->SetScore(score);
}

/// Ends an earlier fade, or that would still come after its delay.
void UIPageMedals::FadeDisplay(float alpha, float time, float delay) {
  auto& display = scoreDisplay->object().Parent()->Require<engine::CanvasGroup>();
  Tweens::Stop(display);
  Tweens::Fade(display, alpha, time).Delay(delay);
}

void UIPageMedals::ShowTargets(int color, bool animated) {
  if (currentMedalIndex < results.size())
    medalsTargets->SetTargets(Current().targets, color, Current().kind->isTime, animated);
}

void UIPageMedals::ShowTutorial() {
  const MedalKind& kind = *Current().kind;
  if (GameServices::GameSettings::Instance().*kind.hasSeenTutorial) return;
  tutorial = UITutorialPrompt::Instance();
  if (tutorial) tutorial->Show(kind.tutorialTerm, true);
}

void UIPageMedals::ShowBestTag(bool doShow) {
  constexpr float dropTime = 0.25f, readTime = 2, above = 4;
  bestTag->object().SetActive(doShow);
  if (!doShow) return;
  bestTag->object().Get<engine::Image>("icon")->Show(Current().kind->icon);
  auto& group = bestTag->object().Require<engine::CanvasGroup>();
  group.alpha = 0;
  bestTag->anchoredPosition.x = Medal().object().Require<engine::Element>().anchoredPosition.x;
  float place = 30;
  bestTag->anchoredPosition.y = place + above;
  Tweens::To(*bestTag, bestTag->anchoredPosition.y, place, dropTime).Ease(engine::Easing::CubicEaseOut);
  Tweens::Stop(group);
  engine::Sequence()
      .Append(Tweens::Fade(group, 1, dropTime))
      .Wait(readTime)
      .Append(Tweens::Fade(group, 0, 2 * dropTime));
  AudioPlayer::uiBestTag.Play();
}

void UIPageMedals::MoveTo(const std::pair<float, float>& heights, bool isInstant) {
  constexpr float time = 0.25f;
  for (auto [element, height] : {std::pair(medalsRoot.Find(), heights.first),
                                 {&scoreCard->object().Require<engine::Element>(), heights.second}}) {
    Tweens::Stop(*element);
    for (Vector2* anchor : {&element->anchorMin, &element->anchorMax})
      if (isInstant)
        anchor->y = height;
      else
        Tweens::To(*element, anchor->y, height, time);
  }
}

/// While medals are still waxing, this is a tap like any other. Afterwards it shows how the medal was won.
void UIPageMedals::OnMedalSelected(UIMedal* medal) {
  constexpr float time = 0.5f;
  if (!HasEnded()) return SkipStep();
  size_t selected = static_cast<size_t>(std::find(medals.begin(), medals.end(), medal) - medals.begin());
  if (std::exchange(currentMedalIndex, selected) != selected) {
    const MedalResult& result = Current();
    ShowTargets(result.BetterColor(), false);
    medalsTargets->Show(true);
    ShowDisplay(result, result.score);
    FadeDisplay(1, time / 2);
    scoreCard->SetScore(ScoreUpTo(selected));
    scoreCard->AddToScore(result.leaderboardScore, time);
    MoveTo({atWork.first, packedUp.second}, false);
    ShowBestTag(result.isBest);
    medal->Punch();
    AudioPlayer::uiEorMedalSelected.Play();
  }
  tooltip->ShowAndHide(Current().kind->nameTerm, medal->object(), {0, 8}, true);
}

}  // namespace VexaUI
