#pragma once
#include "engine/sprites/SpriteAnimator.h"
#include "kit/Platform.h"

/// A picture on a wall that shows how she is steered, as the player's settings have it.
class MuralControls : public Component {
 public:
  void Describe(Fields& fields) override;

  void AllowSoundPlay();
  void DontAllowSoundPlay();

 protected:
  void OnFirstRun() override;
  void OnStep() override;

 private:
  void PlayClip();
  void OnAnimationTrigger(SpriteAnimator&, const engine::Clip&, int);

  Ref<SpriteAnimator> animator;
  bool prevInvertSetting = false;
};
