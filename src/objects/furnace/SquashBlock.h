#pragma once
#include "collision/GenericSprite.h"
#include "engine/sprites/SpriteAnimator.h"
#include "objects/furnace/SquashBlockSizes.h"
#include "objects/furnace/SquashMover.h"

/// A block of slag that has cooled to a jelly. It is solid, glides along its track and crushes her against walls. A
/// block without a track may belong to a group, which moves it.
class SquashBlock : public GenericSprite, public SquashMover {
 public:
  SquashBlock() : SquashMover(static_cast<Sprite&>(*this)) {}

  void Describe(Fields& fields) override;

  void Show(StateNames look) override;
  void KillMainCharacter() const override { KillMainCharacterIfOverlapping(); }
  float FindSlipperyLoopVolume() const;

 protected:
  void OnCreate() override;
  void OnStep() override { Update(); }

 private:
  void OnTriggered() override {
    if (triggerNext) triggerNext->TriggerExternally();
  }

  SquashBlockSizes blockSize = SquashBlockSizes::Size2x2;
  Ref<SquashBlock> triggerNext;  // starts together with this one
  Ref<SpriteAnimator> spriteAnimator;
};
