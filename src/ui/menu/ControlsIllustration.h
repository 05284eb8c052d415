#pragma once
#include "engine/interface/Element.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/Platform.h"

namespace VexaUI {

/// Shows how a finger drags and how she then runs, with the settings of this moment.
class ControlsIllustration : public Component {
 public:
  void Show(float newSpeed, bool newIsMirrored);  // 0 to 4

  void Describe(Fields& fields) override { MEMBERS(fields, ground, hand, vexa, groundLength); }

 protected:
  void OnStep() override;

 private:
  Ref<engine::Element> ground;
  Ref<Object> hand;
  Ref<SpriteAnimator> vexa;
  float groundLength = 288;  // after which it repeats

  float speed = 2, time = 0, velocity = 0;
  bool isMirrored = false;
};

}  // namespace VexaUI
