#include "ui/play/UIObjectiveNotification.h"

#include "engine/text/Text.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "ui/Terms.h"
#include "ui/pages/UIScreenRoot.h"

namespace VexaUI {

constexpr float fadeTime = 0.25f, stayTime = 3.6f;

void UIObjectiveNotification::Show(const ChallengeFloorChallenges::ChallengeCombo& combo) {
  using enum ChallengeFloorChallenges::PlayerPearlBehaviours;
  auto* banner = UIScreenRoot::Only<UIObjectiveNotification>("objectiveNotification", UIScreenRoot::Layer::Play);
  if (!banner || !combo.IsValid()) return;
  switch (combo.playerPearlBehaviour) {
    case Ignore: return banner->Show(Terms::beatTheClock);
    case PickupPearls: return banner->Show(Terms::collectPearls);
    case AvoidPearls: return banner->Show(Terms::leavePearls);
    case PickupSkulls: return banner->Show(Terms::collectSkulls);
    case AvoidSkulls: return banner->Show(Terms::avoidSkulls);
  }
}

void UIObjectiveNotification::Show(const std::string& term) {
  label->Show(term, true);
  bool isSeen = object().IsActive() && passed < stayTime;
  passed = isSeen ? 2 * fadeTime : 0;
  object().SetActive(true);
  engine::Tweens::Punch(isSeen ? label->object() : background->object(), 0.2f, fadeTime);
}

void UIObjectiveNotification::OnStep() {
  constexpr float stub = 26, wide = 150, grey = 0.75f, textFrom = 0.7f;
  passed += engine::Time::Delta();
  float come = Clamp01(passed / fadeTime), opened = Clamp01(passed / fadeTime - 1);
  float left = 1 - Clamp01((passed - stayTime) / fadeTime), light = Lerp(grey, 1, opened);
  background->color = {light, light, light, come * left};
  background->object().Require<engine::Element>().SetWidth(std::round(Lerp(stub, wide, opened)));
  label->Text().color.a = InverseLerp(textFrom, 1, opened) * left;
  if (left == 0) object().SetActive(false);
}

}  // namespace VexaUI
