#pragma once
#include "engine/sprites/SpriteAnimator.h"
#include "kit/Platform.h"

/// The fox that sleeps beside the first portal, until the hall wakes for the first time.
class FoxHubPortal : public Component {
 public:
  void EnterPortal();  // he wakes, and leaps in

 protected:
  void OnFirstRun() override;

 private:
  Ref<SpriteAnimator> spriteAnimator;
};
