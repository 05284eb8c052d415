#include "ui/tale/UIGameModePrompt.h"

#include "ui/Terms.h"
#include "ui/UILabel.h"

namespace VexaUI {

void UIGameModePrompt::Describe(Fields& fields) {
  MEMBERS(fields, label);
  fields.Operation("OnHubTriggerEnter", &UIGameModePrompt::OnHubTriggerEnter);
  fields.Operation("OnHubTriggerExit", &UIGameModePrompt::OnHubTriggerExit);
  fields.Operation("Show", &UIGameModePrompt::Show);
}

void UIGameModePrompt::OnCreate() {
  object().Require<engine::CanvasGroup>().alpha = 0;
  object().SetActive(false);
}

void UIGameModePrompt::OnHubTriggerEnter(Side side) {
  if (side.IsVertical()) return;
  label->Show(side == Side::Bottom ? Terms::story : Terms::endless, true);
  Show(true);
}

void UIGameModePrompt::Show(bool doShow) {
  constexpr float time = 1;
  fade.Stop();
  if (doShow) object().SetActive(true);
  fade = engine::Tweens::Fade(object().Require<engine::CanvasGroup>(), doShow ? 1 : 0, time);
  if (!doShow) fade.OnComplete({this, [this] { object().SetActive(false); }});
}

}  // namespace VexaUI
