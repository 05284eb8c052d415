#include "ui/results/UIPagePearlProgress.h"

#include "camera/Bump.h"
#include "engine/interface/Canvas.h"
#include "engine/tween/Tween.h"
#include "hub/portals/LevelPortal.h"
#include "hub/power/PowerBlock.h"
#include "kit/GameTime.h"
#include "pickups/PearlPile.h"
#include "services/SaveGame.h"
#include "ui/Terms.h"
#include "ui/pages/UIUtils.h"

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
  level->object().Parent()->SetActive(pearls.needed > 0);
  LockExits(false);
  OnInit();
}

void UIPagePearlProgress::OnShown() {
  if (!std::exchange(hasShownAnimation, true)) Play();
}

void UIPagePearlProgress::Count(float seconds) {
  if (pearls.collectedInRun <= 0) return;
  scoreLabel->SetScore(pearls.Sum(), seconds, true);
  engine::Tweens::To(*level, level->fill, Share(pearls.Sum(), pearls.needed), seconds)
      .Ease(engine::Easing::CubicEaseOut);
}

void UIPagePearlProgress::LockExits(bool isLocked) const {
  for (const Ref<engine::Control>& exit : exits) exit->interactable = !isLocked;
}

void UIPagePortal::Describe(Fields& fields) {
  UIPagePearlProgress::Describe(fields);
  MEMBERS(fields, replayButton, newBiomeButton, levelPortalPositionDummy, toCome);
}

void UIPagePortal::OnInit() {
  title->ShowIconOf(pearls.nextStage, Terms::nextDoor);
  replayButton->SetActive(!pearls.AreEnough());
  newBiomeButton->SetActive(pearls.AreEnough());
  LockExits(pearls.AreEnough());
  toCome->Show("background" + std::to_string(UIUtils::StoryLevelNameToNumber(pearls.nextStage)) + " 0");
  engine::Canvas::Of(object())->Arrange();  // the door is cut off at its floor
  LevelPortal::ShowIslandInstanceUnlocking(Vector3(1), *levelPortalPositionDummy,
                                           Share(pearls.accumulated, pearls.needed), pearls.nextStage);
  if (LevelPortal* door = LevelPortal::IslandInstance())
    door->ReplaceCameraBump = levelPortalPositionDummy->Get<Bump>();  // the camera's would shake what lies behind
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

/// The treasure room stays a secret until it opens.
static const char* NameOfRoom(bool isKnown) { return isKnown ? Terms::treasureRoom : Terms::secret; }

void UIPagePowerBlock::Describe(Fields& fields) {
  UIPagePearlProgress::Describe(fields);
  MEMBERS(fields, powerBlock, exitsBefore, exitsAfter);
}

void UIPagePowerBlock::OnInit() {
  title->SetTitle(NameOfRoom(pearls.AreEnough()), {}, true);
  LockExits(pearls.AreEnough());
  exitsBefore->SetActive(!pearls.AreEnough());
  exitsAfter->SetActive(pearls.AreEnough());
  powerBlock->StartCountingScore = {this, [this](float seconds) { Count(seconds); }};
  powerBlock->InitializeForEndOfRun(pearls.collectedInRun, pearls.accumulated, pearls.needed,
                                    {this, [this] { LockExits(false); }});
}

void UIPagePowerBlock::Play() {
  GameTime::SetTimeScale(1);  // the block lives by the clock of play
  powerBlock->StartEndOfRunSequence();
}

void UIPagePearls::Describe(Fields& fields) {
  UIPagePearlProgress::Describe(fields);
  MEMBERS(fields, pearlPile);
}

void UIPagePearls::OnInit() {
  bool isKnown = SaveGame::UnlockedTreasureRoom();
  title->SetTitle(NameOfRoom(isKnown), {}, true);
  scoreLabel->object().Parent()->SetActive(!isKnown);  // the bowl bears the number
  pearlPile->object().SetLocalPosition({});
  pearlPile->InitializeEndOfRunSequence(pearls.accumulated, pearls.collectedInRun);
}

void UIPagePearls::Play() {
  pearlPile->PlayEndOfRunSequence();
  Count(std::min(pearlPile->PearlsDroppingDuration(), 1.0f));
}

}  // namespace VexaUI
