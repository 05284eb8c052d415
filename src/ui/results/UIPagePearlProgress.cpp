#include "ui/results/UIPagePearlProgress.h"

#include "engine/tween/Tween.h"
#include "hub/portals/LevelPortal.h"

namespace VexaUI {

void UIPagePearlProgress::Describe(Fields& fields) { MEMBERS(fields, title, scoreLabel, level, exits); }

static float Share(int pearls, int needed) {
  return needed > 0 ? Clamp01(static_cast<float>(pearls) / static_cast<float>(needed)) : 0;
}

void UIPagePearlProgress::Init(const Pearls& newPearls) {
  pearls = newPearls;
  hasShownAnimation = false;
  scoreLabel->SetTotal(pearls.needed);
  scoreLabel->SetScore(pearls.accumulated);
  level->fill = Share(pearls.accumulated, pearls.needed);
  LockExits(false);
  OnInit();
}

void UIPagePearlProgress::OnShown() {
  if (!std::exchange(hasShownAnimation, true)) Play();
}

void UIPagePearlProgress::Count(float seconds) {
  if (pearls.collectedInRun <= 0) return;
  scoreLabel->SetScore(pearls.Sum(), seconds, true);
  engine::Tweens::To(*level, level->fill, Share(pearls.Sum(), pearls.needed), seconds).Ease(engine::Easing::CubicEaseOut);
}

void UIPagePearlProgress::LockExits(bool isLocked) const {
  for (const Ref<engine::Control>& exit : exits) exit->interactable = !isLocked;
}

void UIPagePortal::Describe(Fields& fields) {
  UIPagePearlProgress::Describe(fields);
  MEMBERS(fields, replayButton, newBiomeButton, levelPortalPositionDummy);
}

void UIPagePortal::OnInit() {
  title->ShowIconOf(pearls.nextStage, "203");
  replayButton->SetActive(!pearls.AreEnough());
  newBiomeButton->SetActive(pearls.AreEnough());
  LockExits(pearls.AreEnough());
  LevelPortal::ShowIslandInstanceUnlocking(Vector3(1), *levelPortalPositionDummy, Share(pearls.accumulated, pearls.needed),
                                           pearls.nextStage);
}

void UIPagePortal::Play() {
  constexpr float unlockTime = 5.3f;
  Count(2);
  if (LevelPortal* door = LevelPortal::IslandInstance()) {
    int start = std::min(pearls.needed, pearls.accumulated), end = std::min(pearls.needed, pearls.Sum());
    if (end > start) {
      door->UnlockProgressBetween(start, end, pearls.needed);
      door->UnlockProgressBetweenAddToTarget(end - start);
    } else {
      door->UnlockProgressBetweenFinished(Share(start, pearls.needed));
    }
  }
  if (pearls.AreEnough()) CallAfter(unlockTime, [this] { LockExits(false); });
}

}  // namespace VexaUI
