#include "objects/furnace/BreakableBlock.h"

void BreakableBlock::Describe(Fields& fields) {
  GenericSprite::Describe(fields);
  MEMBERS(fields, breakByFacePlatformShoot);
}

void BreakableBlock::OnCreate() {
  GenericSprite::OnCreate();
  spriteAnimator = object().Get<SpriteAnimator>("sprite");
  spriteAnimator->Play("appear");
  if (breakByFacePlatformShoot)
    breakByFacePlatformShoot->SetOnCollideAgainstSpriteMethod(
        {this, &BreakableBlock::OnFacePlatformShootCollideAgainsSprite});
}

void BreakableBlock::OnFacePlatformShootCollideAgainsSprite(Sprite& hit) {
  constexpr int hitsToBreak = 3;
  if (&hit != this) return;
  if (breakLevel < hitsToBreak) spriteAnimator->PlayFrom("breakLevel" + std::to_string(breakLevel));
  if (++breakLevel == hitsToBreak) isIgnored = true;
}

void BreakableBlock::BeginAnew() {
  if (breakLevel > 0) spriteAnimator->Play("appear");
  breakLevel = 0;
  isIgnored = false;
}
