#include "ui/play/UICutsceneBorders.h"

#include "engine/interface/Image.h"
#include "engine/time/Time.h"
#include "stage/EmptyScene.h"
#include "ui/pages/TakenScreen.h"

namespace VexaUI {

constexpr float usualDuration = 0.5f;

void UICutsceneBorders::Describe(Fields& fields) { MEMBERS(fields, borders, fastForward); }

void UICutsceneBorders::OnCreate() {
  SetInstance(this);
  borders->object().SetActive(false);
}

void UICutsceneBorders::ShowWhiteBorders(bool doShow, float duration, float delay) {
  if (Instance()) Instance()->isWhite = doShow;
  FadeOver(duration, delay);
}

void UICutsceneBorders::FadeOver(float duration, float delay) {
  if (!Instance()) return;
  Instance()->duration = duration;
  Instance()->delay = delay;
}

void UICutsceneBorders::AllowFastForward(bool isAllowed) {
  if (Instance()) Instance()->mayFastForward = isAllowed;
}

bool UICutsceneBorders::IsVisible() {
  return TakenScreen::Has(TakenScreen::Borders) || (Instance() && Instance()->shown > 0);
}

bool UICutsceneBorders::IsHeld() { return Instance() && Instance()->isHeld; }

bool UICutsceneBorders::OnDown(const engine::PointerEvent&) { return isHeld = mayFastForward; }

/// They close in on the picture, and open again.
void UICutsceneBorders::OnLateStep() {
  constexpr float widest = 1.2f, blinkTime = 1, faint = 0.25f;
  bool isWanted = isWhite || TakenScreen::Has(TakenScreen::Borders);
  mayFastForward = mayFastForward && isWanted;
  isHeld = isHeld && mayFastForward;
  float passed = std::min(engine::Time::UnscaledDelta(), 0.1f);
  if ((delay -= passed) > 0) passed = 0;
  shown = Clamp01(shown + (isWanted ? passed : -passed) / std::max(duration, 0.01f));
  if (!isWanted && shown == 0) duration = usualDuration;
  borders->object().SetActive(shown > 0);
  if (shown == 0) return;

  float left = (1 - shown) * (1 - shown) * (1 - shown), size = 1 + (widest - 1) * left;
  borders->object().SetLocalScale({size, size, 1});
  if (isWanted) borders->color = isWhite ? Color::white : Color::black;
  borders->color.a = (1 - left) * (EmptyScene::IsVisible() ? 1 - EmptyScene::SceneAlpha() : 1);
  borders->object().Require<engine::Element>().isHit = mayFastForward;
  fastForward->object().SetActive(isHeld);
  float wave = 0.5f + 0.5f * std::cos(engine::Time::UnscaledNow() * engine::pi / blinkTime);
  fastForward->color.a = faint + (1 - faint) * wave;
}

}  // namespace VexaUI
