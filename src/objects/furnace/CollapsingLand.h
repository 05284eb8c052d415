#pragma once
#include "collision/GenericSprite.h"
#include "engine/sprites/SpriteAnimator.h"

/// A piece of ground that its room lets collapse, and puts back for her next life. An `Animator` above it can do the
/// same.
class CollapsingLand : public GenericSprite {
 public:
  void Describe(Fields& fields) override;

  void Collapse();
  void Idle();

 protected:
  void OnCreate() override;

 private:
  float FindProximityVolume() const;

  Ref<SpriteAnimator> spriteAnimator;
};
