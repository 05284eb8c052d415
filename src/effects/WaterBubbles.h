#pragma once
#include "engine/sprites/SpriteAnimator.h"
#include "kit/Platform.h"

/// A bubble that comes up again and again, each time a little elsewhere.
class WaterBubbles : public Component {
 public:
  void Describe(Fields& fields) override;

 protected:
  void OnFirstRun() override;
  void OnStep() override;

 private:
  void DrawLots();

  Ref<SpriteAnimator> animator;              // on a child
  float positionRandomization = 0.5f;        // units to either side
  float intervalRandomization = 0.5f;        // seconds
  float animationSpeedRandomization = 0.5f;  // frames a second
  bool flipBubbles = true;

  float playAtTime = 0;
  bool playing = false;
};
