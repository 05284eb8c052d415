#pragma once
#include "collision/GenericSprite.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/StateMachine.h"

/// A bubble that floats in its place. She bounces off it once; then it bursts, and grows again.
class Bubble : public Component {
 public:
  struct States;

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnLateStep() override;

 private:
  void OnMainCharacterBouncedOffMainSprite();

  Ref<SpriteAnimator> mainSprite;
  Ref<GenericSprite> body;          // what she bounces off
  Vector3 mainSpriteStartPosition;  // of the picture
  float floatTimeOffset = 0;
  Hidden<States> states;
};
