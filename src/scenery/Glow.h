#pragma once
#include "engine/sprites/Sprite.h"

/// The light that a thing throws around itself: its child "overlaySprite", and on walls the child "light" of that. It
/// is off where the stage has no lights.
///
///   glow.Find(*this);              // when it is created
///   glow.Show(animator->Share());  // comes with a clip; `1 - Share()` goes with it
class Glow {
 public:
  void Find(const Component& glowing);
  void SwitchOff();  // for good

  /// Shows the light at this share of its authored strength, 0 to 1.
  void Show(float strength);
  /// Null when it is off.
  engine::Sprite* Picture() const { return picture; }

 private:
  Ref<engine::Sprite> picture, light;
  float authored = 1, authoredLight = 1;
};
