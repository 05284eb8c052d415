#include "ui/play/UIChallengeFloorModifier.h"

#include "audio/AudioPlayer.h"
#include "engine/tween/Tween.h"
#include "ui/pages/UIUtils.h"

namespace VexaUI {

namespace Tweens = engine::Tweens;

void UIChallengeFloorModifier::Initialize(Type newType, std::string_view picture, std::string_view whenDone) {
  type = newType;
  pictureWhenDone = whenDone;
  value = -1;
  isLost = false;
  object().SetActive(true);
  Tweens::Stop(*icon);
  icon->Show(picture);
  icon->color = Color::white;
  valueText->object().SetActive(false);
  valueText->color = Color::white;
  pieces->object().SetActive(false);
}

bool UIChallengeFloorModifier::SetValue(int newValue) {
  constexpr float strength = 0.1f, time = 0.05f;
  if (newValue == value || !object().IsActive()) return false;
  bool isFirst = std::exchange(value, newValue) == -1;
  valueText->object().SetActive(true);
  valueText->Set(type == Type::Time ? UIUtils::GetTimeString(value) : UIUtils::GetNumberString(value));
  Tweens::Punch(valueText->object(), strength, time);
  if (isFirst) firstValue = std::max(1, value);
  int quartersLeft = (4 * value + firstValue - 1) / firstValue;  // the last one until it has run out
  if (type == Type::Time) icon->Show("hourglass" + std::to_string(quartersLeft));
  if (value == 0 && !pictureWhenDone.empty()) icon->Show(pictureWhenDone);
  if (isFirst || type == Type::Time) return false;
  FlashText(IsPositive() ? TextColorGreen : TextColorRed);
  Tweens::Punch(icon->object(), IsPositive() ? 0.2f : -0.2f, 0.25f);
  return true;
}

void UIChallengeFloorModifier::FlashText(Color color) const {
  constexpr float hold = 0.2f, fadeTime = 0.1f;
  Tweens::Stop(*valueText);
  valueText->color = color;
  Tweens::Tint(*valueText, Color::white, fadeTime).Delay(hold);
}

void UIChallengeFloorModifier::Lose(bool shatters) {
  constexpr float fadeTime = 0.5f, goneAfter = 0.8f;
  if (!object().IsActive() || std::exchange(isLost, true)) return;
  AudioPlayer::challengeFloorPowerupDestroy.Play();
  CallAfter(goneAfter, [this] { object().SetActive(!isLost); });
  Tweens::Fade(*icon, 0, shatters ? 0 : fadeTime);
  if (!shatters) return;
  pieces->object().SetActive(true);
  pieces->PlayFrom("shatter");
}

void UIChallengeFloorModifier::Judge(bool playerDied) {
  constexpr float time = 0.35f;
  bool isMet = !playerDied && (value == 0) == IsPositive();
  (isMet ? AudioPlayer::uiChallengeObjectiveComplete : AudioPlayer::uiChallengeObjectiveFailed).Play();
  Tweens::Stop(*valueText);
  valueText->color = isMet ? TextColorGreen : TextColorRed;
  Tweens::Punch(object(), isMet ? 0.25f : -0.15f, time);
  if (!isMet) Tweens::Tint(*icon, {0.4f, 0.4f, 0.5f}, time);
}

}  // namespace VexaUI
