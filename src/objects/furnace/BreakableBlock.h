#pragma once
#include "enemies/furnace/FacePlatformShoot.h"

/// A lock that an anvil must ram three times. In her next life it is whole again.
class BreakableBlock : public GenericSprite {
 public:
  void Describe(Fields& fields) override;

  void BeginAnew();

 protected:
  void OnCreate() override;

 private:
  void OnFacePlatformShootCollideAgainsSprite(Sprite& hit);

  Ref<FacePlatformShoot> breakByFacePlatformShoot;
  Ref<SpriteAnimator> spriteAnimator;
  int breakLevel = 0;  // how often it was hit
};
