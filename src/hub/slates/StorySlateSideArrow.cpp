#include "hub/slates/StorySlateSideArrow.h"

#include "kit/GameTime.h"

void StorySlateSideArrow::OnStep() {
  constexpr float fadeTime = 0.2f, swaySpeed = 2.3f, sway = 3;
  alpha = Clamp01(alpha + (isWanted ? 1 : -1) * GameTime::guiDeltaTime / fadeTime);
  object().Require<engine::CanvasGroup>().alpha = alpha;
  object().Require<engine::Button>().interactable = isWanted;
  float x = std::abs(std::sin(GameTime::guiTime * swaySpeed)) * sway;
  object().Child("icon")->Require<engine::Element>().anchoredPosition.x = looksRight ? x - sway : sway - x;
}
