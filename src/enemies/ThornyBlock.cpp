#include "enemies/ThornyBlock.h"

#include "engine/sprites/SpriteAnimator.h"

void ThornyBlock::OnFirstRun() {
  isIgnored = needDestroyIfChallengeModifiers;
  baseSprite->visible = !isIgnored;
}

void ThornyBlock::OnMainCharacterBouncedOff() {
  constexpr float disablePickupForTime = 0.4f;
  BaseEnemy::OnMainCharacterBouncedOff();
  object().GetBelow<SpriteAnimator>()->PlayFrom("bounced");
  if (!HasSpawnedPrize()) SpawnPrize(object().Position(), disablePickupForTime);
}
