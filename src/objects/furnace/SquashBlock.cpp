#include "objects/furnace/SquashBlock.h"

#include "audio/AudioPlayer.h"
#include "audio/ProximityVolume.h"
#include "camera/Bump.h"

void SquashBlock::Describe(Fields& fields) {
  GenericSprite::Describe(fields);
  SquashMover::Describe(fields);
  MEMBERS(fields, blockSize, triggerNext);
}

void SquashBlock::OnCreate() {
  GenericSprite::OnCreate();
  spriteAnimator = object().Get<SpriteAnimator>("sprite");
  CreateSquashMover();
}

void SquashBlock::Show(StateNames look) {
  isIgnored = look == StateNames::Disappear;
  if (look == StateNames::Stop) {
    if (!IsInsideVisibleArea()) return;
    AudioPlayer::jellyBlockStop.Play();
    if (Bump* camera = Bump::OfMainCamera()) camera->AddBump(1, 1);
    return;
  }
  const char* clip = look == StateNames::Appear ? "appear" : look == StateNames::Disappear ? "disappear" : "idle";
  spriteAnimator->Play(SquashBlockClip(blockSize, clip));
}

float SquashBlock::FindSlipperyLoopVolume() const {
  bool isHeard = blockSize == SquashBlockSizes::Size6x6Slippery && IsMoving();
  return isHeard ? ProximityVolume(Bounds(), -1, 2) : -1;
}
