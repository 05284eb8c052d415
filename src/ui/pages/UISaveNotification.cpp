#include "ui/pages/UISaveNotification.h"

#include "audio/AudioPlayer.h"
#include "ui/boards/UIAchievementNotification.h"
#include "ui/pages/UIScreenRoot.h"

namespace VexaUI {

void UISaveNotification::Show(float delay, float timeToHold) {
  auto* notice = UIScreenRoot::Only<UISaveNotification>("saveNotification", UIScreenRoot::Layer::Notices);
  if (notice) notice->Slide(delay, timeToHold);
}

void UISaveNotification::OnStep() {
  constexpr float trophy = 50;
  if (auto* trophies = UIAchievementNotification::Instance())
    object().Require<engine::Element>().anchoredPosition.y =
        trophies->object().Require<engine::Element>().anchoredPosition.y - trophy;
}

void UISaveNotification::Slide(float delay, float timeToHold) {
  constexpr float above = 110, slideTime = 0.5f;
  auto slideTo = [this](float y) {
    return engine::Tweens::To(banner->object(), banner->anchoredPosition.y, y, slideTime);
  };
  banner->object().SetActive(true);
  banner->anchoredPosition.y = above;
  sequence.Stop();
  sequence = engine::Sequence();
  sequence.Wait(delay).Append(slideTo(0).Ease(engine::Easing::CubicEaseOut));
  sequence.Call({this, [] { AudioPlayer::uiSaveBlueIcon.Play(); }}).Wait(timeToHold);
  sequence.Append(slideTo(above).Ease(engine::Easing::CubicEaseIn));
  sequence.OnComplete({this, [this] { banner->object().SetActive(false); }});
}

}  // namespace VexaUI
