#include "ui/results/UIMedal.h"

#include "audio/AudioPlayer.h"
#include "kit/Haptics.h"

namespace VexaUI {

using engine::Tweens::Fade;

static void FadeGroup(const Object& object, bool doShow) {
  auto& group = object.Require<engine::CanvasGroup>();
  engine::Tweens::Stop(group);
  Fade(group, doShow ? 1 : 0, 0.5f);
}

void UIMedal::SetIcon(std::string_view sprite) {
  icon->Show(sprite);
  bestIcon->Show(sprite);
}

void UIMedal::SetScore(int scoreToDisplay, bool isBest, bool isTime) {
  scoreLabel->SetIsTime(isTime);
  scoreLabel->SetScore(scoreToDisplay);
  bestIcon->object().Parent()->SetActive(isBest);
}

void UIMedal::ShowScore(bool doShow, bool isInstant) {
  engine::Tweens::Stop(*score);
  float alpha = doShow ? 1 : 0;
  if (isInstant)
    score->alpha = alpha;
  else
    Fade(*score, alpha, 0.25f);
}

void UIMedal::SetMedalColor(int medalColor) {
  course.Stop();
  hasGrown = false;
  light = static_cast<float>(color = std::max(medalColor, 0));
  Show();
}

void UIMedal::Show() {
  int pictures = (medalImage->Collection()->Count() - 1) / gold;
  medalImage->Show(medalImage->Collection(), static_cast<int>(std::lround(light * static_cast<float>(pictures))));
  for (; color < gold && light >= static_cast<float>(color + 1) - 1e-3f; onMedalFilled(color)) {
    static constexpr const UiAudio* bells[] = {&AudioPlayer::uiEorMedalBronzeAnim, &AudioPlayer::uiEorMedalSilverAnim,
                                               &AudioPlayer::uiEorMedalGoldAnim};
    bells[color++]->Play();
    Haptics::Vibrate(HapticsPattern::SuccessNotification);
    Punch();
  }
}

float UIMedal::PlayFill(int medalColor) {
  float time = colorTime * static_cast<float>(medalColor - color);
  if (time > 0) Haptics::Vibrate(HapticsPattern::LightImpact);
  course = engine::Sequence();
  course.Append(engine::Tweens::To(*this, light, static_cast<float>(medalColor), time)
                    .Ease(engine::Easing::Linear)
                    .OnUpdate({this, &UIMedal::Show}));
  return time;
}

/// It shrinks for a moment. Were it to wax, a moon would seem to be won and taken away again.
float UIMedal::PlayBack() {
  constexpr float shrinkage = -0.15f;
  AudioPlayer::uiEorMedalUnfillAnim.Play();
  engine::Tweens::Punch(medalImage->object(), shrinkage, backTime / 2);
  return backTime;
}

constexpr float growth = 0.3f, growTime = 1 / 3.0f;

/// The last medal does not ring on over the next one when the player taps through them.
static void Silence() {
  for (const UiAudio* sound : {&AudioPlayer::uiEorMedalBronzeAnim, &AudioPlayer::uiEorMedalSilverAnim,
                               &AudioPlayer::uiEorMedalGoldAnim, &AudioPlayer::uiEorMedalUnfillAnim})
    sound->Stop();
}

void UIMedal::PlayGrow() {
  Silence();
  hasGrown = true;
  Haptics::Vibrate(HapticsPattern::MediumImpact);
  engine::Tweens::Punch(medalImage->object(), growth, growTime);
}

void UIMedal::PlayShrink(bool force) {
  Silence();
  if (std::exchange(hasGrown, false) || force) engine::Tweens::Punch(medalImage->object(), -growth, growTime);
}

void UIMedal::PlayShine() {
  constexpr float time = 0.5833f;
  medalImage->color = Color(1.6f, 1.6f, 1.6f);
  engine::Tweens::Tint(*medalImage, Color::white, time);
}

void UIMedal::Punch() { engine::Tweens::Punch(object(), 0.2f, 0.15f); }

void UIMedalsTargets::SetTargets(const std::array<int, 3>& scores, int unlockedMedalColor, bool isTime,
                                 bool animateCheckmark) {
  constexpr float time = 0.15f, strength = 0.5f;
  for (size_t i = 0; i < scores.size(); ++i) {
    bool isReached = static_cast<int>(i) < unlockedMedalColor;
    scoreLabels[i]->SetIsTime(isTime);
    scoreLabels[i]->SetScore(scores[i]);
    Object& tick = checkmarkIcons[i]->object();
    engine::Tweens::Complete(tick);
    tick.SetActive(isReached);
    if (!isReached || !animateCheckmark) continue;
    engine::Tweens::Punch(tick, strength, time).Delay(time * static_cast<float>(i));
    engine::Tweens::Punch(scoreLabels[i]->object(), strength, time).Delay(0.25f * static_cast<float>(i));
  }
}

void UIMedalsTargets::Show(bool doShow) { FadeGroup(object(), doShow); }

void UIMedalCharge::Show(bool doShow) { FadeGroup(object(), doShow); }

void UIMedalCharge::Fill(float fillAmount) {
  engine::Tweens::Stop(*fillImage);
  fillImage->fill = std::min(fillAmount, 1.0f);
}

engine::Tween UIMedalCharge::Run(float fillAmount, float seconds) {
  engine::Tweens::Stop(*fillImage);
  return engine::Tweens::To(*fillImage, fillImage->fill, std::min(fillAmount, 1.0f), seconds)
      .Ease(engine::Easing::CubicEaseOut);
}

void UIMedalCharge::FillTo(float fillAmount, float secondsToFill) { Run(fillAmount, secondsToFill); }
void UIMedalCharge::FillToAndBack(float fillAmount, float secondsToFill) {
  Run(fillAmount, secondsToFill / 2).Loops(2, engine::Wrap::BackAndForth);
}

void UIMedalCharge::SetMedalColor(int medalColorIndex) {
  size_t last = medalColorFillSprites.size() - 1, index = std::min(static_cast<size_t>(medalColorIndex), last);
  const engine::SpriteRef& picture = medalColorFillSprites[index];
  fillImage->Show(picture.collection, picture.id);
}

}  // namespace VexaUI
